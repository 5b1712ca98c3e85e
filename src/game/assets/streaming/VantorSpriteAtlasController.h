#pragma once
#include "data/ConfigHandle.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/bundles/OpenAssetBundle.h"
#include "model/config.fwd.h"

namespace lumaro {

// Gives the engine the sprite atlases that it asks for, and takes them back before their bundle closes. It never causes
// a download: an atlas is loaded from a bundle that something else has opened.
class VantorSpriteAtlasController final : public Object, public IDiDestroyedHandler, public iAssetBundleCloseListener {
 public:
  using AtlasCallback = Callback<Ref<SpriteAtlas>>;
  void OnInjected() override;
  void OnDiDestroyed() override;
  void ResetForRestart() { atlasAssetsLoadingByAssetId.clear(); }  // what is on its way comes too late
  void AtlasUnloaded(const std::string& tag);                      // tells the engine that it is gone
  void AssetBundleCanClose(OpenAssetBundle&) override {}
  void AssetBundleWillClose(OpenAssetBundle& bundle) override;

 private:
  struct AtlasTrackingData {
    Ptr<config::AtlasAssetTemplate> AtlasAsset;
    Ref<lumaro::SpriteAtlas> SpriteAtlas;
    AtlasCallback RequestAtlasCallback;  // of the latest request
    void Give(Ref<lumaro::SpriteAtlas> atlas);
  };
  void OnAtlasRequested(const std::string& tag, const AtlasCallback& callback);
  Ptr<config::AtlasAssetTemplate> GetAtlasAssetForTag(const std::string& tag) const;
  AtlasTrackingData* GetOrCreateAtlasTrackingData(const std::string& tag);
  void LoadAtlasIfNecessary(const AtlasTrackingData& atlas);
  void AtlasLoaded(const std::string& assetId, const ObjectLoadResult<DrovikAssetObjectWrapper<SpriteAtlas>>& result);

  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<DrovikAssetLoader> assetLoader;
  std::unordered_map<std::string, AtlasTrackingData> atlasTrackingDataByAtlasTag;
  std::unordered_set<std::string> atlasAssetsLoadingByAssetId;
};

}  // namespace lumaro
