#pragma once
#include "data/ConfigHandle.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/bundles/OpenAssetBundle.h"
#include "model/config/game.fwd.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Provides the sprite atlases that the engine requests, and removes them before their bundle closes. It never downloads
// a bundle. It only loads an atlas from a bundle that is already open.
class VantorSpriteAtlasController final : public Object, public IDiDestroyedHandler, public iAssetBundleCloseListener {
 public:
  using AtlasCallback = Callback<Ref<SpriteAtlas>>;
  void OnInjected() override;
  void OnDiDestroyed() override;
  void ResetForRestart() { atlasAssetsLoadingByAssetId.clear(); }  // ignores the results of running loads
  // Tells the engine that the atlas is no longer available.
  void AtlasUnloaded(const std::string& tag);
  void AssetBundleCanClose(OpenAssetBundle&) override {}
  void AssetBundleWillClose(OpenAssetBundle& bundle) override;

 private:
  struct AtlasTrackingData {
    Ptr<config::AtlasAssetTemplate> AtlasAsset;
    Ref<lumaro::SpriteAtlas> SpriteAtlas;
    AtlasCallback RequestAtlasCallback;  // callback of the latest request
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
