#include "game/assets/DrovikAssetLoader.h"

#include "core/objects/NotWritten.h"
#include "engine/assets/Resources.h"

namespace lumaro {

void DrovikAssetLoader::LoadAsync(Ptr<EngineAsset> asset, ResultCallback resultCallback) { StartCoroutine(LoadAsyncCoroutine(std::move(asset), std::move(resultCallback))); }

Task<> DrovikAssetLoader::LoadAsyncCoroutine(Ptr<EngineAsset> asset, ResultCallback resultCallback) {
  ObjectLoadResult<EngineObject> result;
  if (!asset) {
    result.Error = LOADERROR_NULLENGINEASSET;
  } else if (asset->bundle()) {
    NotWritten("DrovikAssetLoader: assets in bundles");
  } else {
    Ref<AssetLoad<EngineObject>> load = co_await Resources::LoadAsync(MANAGED_RES_PATH + asset->id);
    result.Object = load->asset;
    if (!result.Object) result.Error = LOADERROR_ASSETNOTDROVIKASSET;
  }
  if (resultCallback) resultCallback(result);
}

Ref<EngineObject> DrovikAssetLoader::Load(const EngineAsset* asset) {
  if (!asset) return nullptr;
  if (asset->bundle()) {
    Logger::Warn("Cannot load asset from AssetBundle with Non-Async Load method");
    return nullptr;
  }
  return Resources::Load(MANAGED_RES_PATH + asset->id);
}

}  // namespace lumaro
