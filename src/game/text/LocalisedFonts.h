#pragma once
#include "engine/ui/Font.h"
#include "game/assets/DrovikAssetLoader.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Replaces fonts and materials for languages whose letters need others. GameConfig.LocalisationSettings lists the
// replacements by the original's name. If a replacement cannot be loaded, the error is logged and the original stays in
// use.
class LocalisedFonts final : public Object {
 public:
  // Gives a label the font, or its replacement in the player's language. Without a LocalisedFonts the font itself is
  // used.
  static void SetTypeface(Label& label, const Ref<Font>& original, const Ref<Material>& originalMaterial = nullptr);
  static Signal<>& Changed();  // dispatched when labels need to call SetTypeface again

  Task<> Initialise(std::string language) { return LoadLocalisedFonts(language, /*downloadIfRequired=*/false); }
  Task<> ReinitialiseForSession(std::string language) {
    return LoadLocalisedFonts(language, /*downloadIfRequired=*/true);
  }
  void ResetForRestart();  // unloads the fonts that the current language does not use

  Ref<Font> GetLocalisedFontAsset(const Ref<Font>& currentFontAsset) const;
  Ref<Material> GetLocalisedFontMaterial(const Ref<Material>& currentMaterial) const;
  std::vector<Ref<Font>> GetLocalisedFonts() const { return Loaded<Font>(); }
  std::vector<Ref<Material>> GetLocalisedMaterials() const;

  void OnInjected() override { *current = this; }

 private:
  struct Substitutes {
    OrderedMap<std::string, Ref<Font>> fontAssetOverrides;
    OrderedMap<std::string, Ref<Material>> fontMaterialOverrides;
    Ref<Font> fallbackFontAsset;  // replaces every font that has no override
    Ref<Material> fallbackFontMaterial;
  };
  Task<> LoadLocalisedFonts(std::string language, bool downloadIfRequired);
  Task<> LoadOverride(Ptr<config::LocalisedFontOverride> rule);
  Task<Ref<Material>> LoadMaterial(Ref<Font> font, Ptr<EngineAsset> asset);  // null: the font's own material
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
  OrderedMap<std::string, Ref<iEngineAssetObjectWrapper>> loaded;  // the key is the asset's id
  Substitutes substitutes;
};

}  // namespace lumaro
