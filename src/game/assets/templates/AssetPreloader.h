#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "model/assets.h"

namespace lumaro {

// Loads templates before they are needed, and keeps them until its context ends.
class AssetPreloader final : public Object, public IDiDestroyedHandler {
 public:
  template <class T>
  Task<> LoadAsset(Ref<DrovikAssetLoader> loader, Ptr<EngineAsset> asset, Callback<T*> onLoaded = {}) {
    Logger::LogCh("AssetPreloader", "LoadPrefab:", asset ? asset->name : "");
    co_await loader->LoadObjectAsyncCoroutine<T>(
        asset, {this, [this, asset, onLoaded](const ObjectLoadResult<DrovikAssetObjectWrapper<T>>& result) {
                  if (!result.IsError()) Keep(asset->id, result.Object);
                  if (onLoaded) onLoaded(result.IsError() ? nullptr : result.Object->Object().get());
                }});
  }
  // Returns null when the asset was not loaded, or when it has another type.
  template <class T> Ref<T> GetAsset(const EngineAsset* asset) const { return As<T>(Find(asset)); }
  void UnloadAsset(const EngineAsset& asset);
  void OnDiDestroyed() override;

 private:
  void Keep(const std::string& id, Ref<iEngineAssetObjectWrapper> loaded);
  Ref<EngineObject> Find(const EngineAsset* asset) const;

  OrderedMap<std::string, Ref<iEngineAssetObjectWrapper>> preloadedAssetsByAssetId;
};

}  // namespace lumaro
