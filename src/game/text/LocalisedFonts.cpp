#include "game/text/LocalisedFonts.h"

#include "engine/Single.h"
#include "engine/render/Material.h"
#include "engine/ui/Label.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/config/Config.h"
#include "game/text/Lang.h"
#include "logic/utilities/Queries.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/sharedlang.h"

namespace lumaro {

static constexpr auto kFontsChannel = "Fonts";
static constexpr int kFontNotLoaded = 2704;

// Returns the font rules for a language. A rule that also names a language that the database lacks is ignored.
static std::vector<Ptr<config::LanguageFontOverrideTemplate>> RulesOf(const std::string& language) {
  std::vector<Ptr<config::LanguageFontOverrideTemplate>> rules;
  const sharedlang::LanguageConfig* row = Config::LangConfig().GetLanguageById(language);
  const auto& settings = Config::GameConfig().LocalisationSettings;
  if (!row || !settings) return rules;
  for (config::LanguageFontOverrideTemplate* rule : settings->LanguageFontOverrides()) {
    const std::vector<sharedlang::LanguageConfig*> known = rule->Languages();
    if (known.size() == rule->Languages_id.size() && std::ranges::count(known, row)) rules.emplace_back(rule);
  }
  return rules;
}

static std::vector<EngineAsset*> SubstitutesOf(const config::LocalisedFontOverride& rule) {
  std::vector<EngineAsset*> assets{rule.OverrideFontAsset()};
  for (const auto& material : rule.MaterialOverrides) assets.push_back(material.OverrideMaterialAsset());
  return assets;
}

// ---- Loading

Task<> LocalisedFonts::LoadLocalisedFonts(std::string language, bool downloadIfRequired) {
  const auto rules = RulesOf(language);
  const bool hadAny = substitutes.fallbackFontAsset || !substitutes.fontAssetOverrides.empty();
  substitutes = {};
  auto isAtHand = [&](const std::string& id, EngineAsset* asset) {
    return downloadIfRequired || id.empty() || (asset && IsAssetDownloaded(asset));
  };
  auto isMaterialMissing = [&](const config::LocalisedFontMaterialOverride& material) {
    return !isAtHand(material.OriginalMaterialAsset_id, material.OriginalMaterialAsset()) ||
           !isAtHand(material.OverrideMaterialAsset_id, material.OverrideMaterialAsset());
  };
  for (const auto& rule : rules) {
    for (config::LocalisedFontOverride& font : rule->FontAssetOverrides)
      if (isAtHand(font.OriginalFontAsset_id, font.OriginalFontAsset()) &&
          isAtHand(font.OverrideFontAsset_id, font.OverrideFontAsset()) &&
          !logic::AnyOf(font.MaterialOverrides, isMaterialMissing))
        co_await LoadOverride(&font);
    if (!rule->FallbackFontAsset() || !isAtHand(rule->FallbackFontAsset_id, rule->FallbackFontAsset()) ||
        !isAtHand(rule->FallbackMaterialAsset_id, rule->FallbackMaterialAsset()))
      continue;
    Ref<Font> fallback = co_await Load<Font>(rule->FallbackFontAsset());
    if (!fallback) continue;
    substitutes.fallbackFontAsset = fallback;
    substitutes.fallbackFontMaterial = co_await LoadMaterial(fallback, rule->FallbackMaterialAsset());
  }
  if (hadAny || !rules.empty()) Changed().Dispatch();
}

Task<> LocalisedFonts::LoadOverride(Ptr<config::LocalisedFontOverride> rule) {
  Ref<Font> original = co_await Load<Font>(rule->OriginalFontAsset());
  Ref<Font> substitute = co_await Load<Font>(rule->OverrideFontAsset());
  if (!original || !substitute) co_return;
  substitutes.fontAssetOverrides[original->Name()] = substitute;
  substitutes.fontMaterialOverrides[original->DefaultMaterial()->Name()] = substitute->DefaultMaterial();
  for (config::LocalisedFontMaterialOverride& material : rule->MaterialOverrides) {
    Ref<Material> from = co_await LoadMaterial(original, material.OriginalMaterialAsset());
    Ref<Material> to = co_await LoadMaterial(substitute, material.OverrideMaterialAsset());
    if (from && to) substitutes.fontMaterialOverrides[from->Name()] = to;
  }
}

Task<Ref<Material>> LocalisedFonts::LoadMaterial(Ref<Font> font, Ptr<EngineAsset> asset) {
  if (!asset) co_return font->DefaultMaterial();
  co_return co_await Load<Material>(asset);
}

template <class T>
Task<Ref<T>> LocalisedFonts::Load(Ptr<EngineAsset> asset) {
  const std::string id = EngineAssetExtensions::GetGuid(asset.get());
  if (!loaded.Find(id)) {
    co_await drovikAssetLoader->LoadObjectAsyncCoroutine<T>(
        asset, {this, [this, id](const auto& result) {
                  const char* what = std::is_same_v<T, Font> ? "font asset " : "font asset material ";
                  const std::string failure = Concat("Failed to load ", what, id);
                  if (result.IsError())
                    Logger::ErrorCh(kFontsChannel, kFontNotLoaded, Concat(failure, ": ", result.Error));
                  else if (!result.Object || !As<T>(result.Object->BaseObject()))
                    Logger::ErrorCh(kFontsChannel, kFontNotLoaded, failure);
                  else loaded[id] = result.Object;
                }});
  }
  const auto* held = loaded.Find(id);
  co_return held ? As<T>((*held)->BaseObject()) : nullptr;
}

bool LocalisedFonts::IsAssetDownloaded(EngineAsset* asset) const {
  return !EngineAssetExtensions::IsInAssetBundle(asset) ||
         drovikAssetLoader->AssetBundleManager().HasAssetBundleBeenDownloaded(
             asset->bundle(), /*includeDependencies=*/true);
}

void LocalisedFonts::ResetForRestart() {
  std::vector<EngineAsset*> required;
  for (const auto& rule : RulesOf(Lang::Language())) {
    required.insert(required.end(), {rule->FallbackFontAsset(), rule->FallbackMaterialAsset()});
    for (const config::LocalisedFontOverride& font : rule->FontAssetOverrides)
      std::ranges::copy(SubstitutesOf(font), std::back_inserter(required));
  }
  for (const auto& [id, wrapper] : OrderedMap(loaded)) {
    if (std::ranges::any_of(required, [&](const EngineAsset* asset) { return asset && asset->id == id; })) continue;
    Logger::LogCh(
        kFontsChannel, Concat("Disposing Font: ", wrapper->BaseObject()->Name(), " as it is no longer required"));
    wrapper->Dispose();
    loaded.erase(id);
  }
}

// ---- Fonts and materials in use

Ref<Font> LocalisedFonts::GetLocalisedFontAsset(const Ref<Font>& currentFontAsset) const {
  const Ref<Font>* own = currentFontAsset ? substitutes.fontAssetOverrides.Find(currentFontAsset->Name()) : nullptr;
  if (own) return *own;
  return substitutes.fallbackFontAsset ? substitutes.fallbackFontAsset : currentFontAsset;
}

Ref<Material> LocalisedFonts::GetLocalisedFontMaterial(const Ref<Material>& currentMaterial) const {
  const Ref<Material>* own =
      currentMaterial ? substitutes.fontMaterialOverrides.Find(currentMaterial->Name()) : nullptr;
  if (own) return *own;
  if (substitutes.fallbackFontMaterial) return substitutes.fallbackFontMaterial;
  return substitutes.fallbackFontAsset ? substitutes.fallbackFontAsset->DefaultMaterial() : currentMaterial;
}

std::vector<Ref<Material>> LocalisedFonts::GetLocalisedMaterials() const { return Loaded<Material>(); }

Signal<>& LocalisedFonts::Changed() {
  struct OfFonts : Signal<> {};
  return Single<OfFonts>();
}

void LocalisedFonts::SetTypeface(Label& label, const Ref<Font>& original, const Ref<Material>& originalMaterial) {
  const LocalisedFonts* fonts = current->get();
  const Ref<Font>& meant = original ? original : Label::DefaultTypeface();
  const Ref<Material>& meantMaterial = originalMaterial ? originalMaterial : meant->DefaultMaterial();
  const Ref<Font> font = fonts ? fonts->GetLocalisedFontAsset(meant) : meant;
  const Ref<Material> material = fonts ? fonts->GetLocalisedFontMaterial(meantMaterial) : meantMaterial;
  // A label without a font of its own ignores its material.
  label.SetTypeface(font == meant && material == meantMaterial ? original : font);
  label.SetSharedMaterial(material);
}

}  // namespace lumaro
