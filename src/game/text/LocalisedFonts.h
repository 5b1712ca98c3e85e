#pragma once
#include "engine/ui/Font.h"
#include "game/assets/DrovikAssetLoader.h"
#include "model/config.fwd.h"

namespace lumaro {

// Which font and material stand in for the theme's in the player's language, as GameConfig.LocalisationSettings says.
// Originals are known by their names. What cannot be loaded is logged, and the original stays.
class LocalisedFonts final : public Object {
 public:
  // Gives a label a font, or what stands in for it; without an app, the font itself.
  static void SetTypeface(Label& label, const Ref<Font>& original, const Ref<Material>& originalMaterial = nullptr);
  static Signal<>& Changed();  // time to do that again

  Task<> Initialise(std::string language) { return LoadLocalisedFonts(language, /*downloadIfRequired=*/false); }
  Task<> ReinitialiseForSession(std::string language) {
    return LoadLocalisedFonts(language, /*downloadIfRequired=*/true);
  }
  void ResetForRestart();  // lets go of what the language does not need

  Ref<Font> GetLocalisedFontAsset(const Ref<Font>& currentFontAsset) const;
  Ref<Material> GetLocalisedFontMaterial(const Ref<Material>& currentMaterial) const;
  std::vector<Ref<Font>> GetLocalisedFonts() const { return Loaded<Font>(); }
  std::vector<Ref<Material>> GetLocalisedMaterials() const;

  void OnInjected() override { *current = this; }

 private:
  struct Substitutes {
    OrderedMap<std::string, Ref<Font>> fontAssetOverrides;
    OrderedMap<std::string, Ref<Material>> fontMaterialOverrides;
    Ref<Font> fallbackFontAsset;  // for every font that has no override
    Ref<Material> fallbackFontMaterial;
  };
  Task<> LoadLocalisedFonts(std::string language, bool downloadIfRequired);
  Task<> LoadOverride(Ptr<config::LocalisedFontOverride> rule);
  Task<Ref<Material>> LoadMaterial(Ref<Font> font, Ptr<EngineAsset> asset);  // none: the font's own
  template <class T> Task<Ref<T>> Load(Ptr<EngineAsset> asset);
  template <class T> std::vector<Ref<T>> Loaded() const {
    std::vector<Ref<T>> objects;
    for (const auto& [id, wrapper] : loaded)
      if (Ref<T> object = As<T>(wrapper->BaseObject())) objects.push_back(object);
    return objects;
  }
  bool IsAssetDownloaded(EngineAsset* asset) const;

  static inline Static<Weak<LocalisedFonts>> current;
  Inject<DrovikAssetLoader> drovikAssetLoader;
  OrderedMap<std::string, Ref<iEngineAssetObjectWrapper>> loaded;  // by the asset's id
  Substitutes substitutes;
};

}  // namespace lumaro
