/*
 * Ends the listening to assets and releases loaders that nobody needs any more. A loader is
 * disposed of when it has no listeners and no object load is running. If one is running, its
 * completion callback comes back to the same check.
 */
#include "game/assets/streaming/EngineAssetAssetLoader.h"

namespace lumaro {

void EngineAssetAssetLoader::LogRequest(
    const char* operation, const assets::EngineAsset* asset, const char* withoutAsset) {
  Logger::LogCh("EmojiAssets", Concat("EngineAssetAssetLoader::", operation, " ", asset ? asset->id : withoutAsset));
}

void EngineAssetAssetLoader::StopCaringAboutEngineAssetDownload(
    const Ptr<assets::EngineAsset>& asset, iEngineAssetLoadProgressListener* listener) {
  LogRequest("StopCaringAboutEngineAssetDownload", asset.get(), "with null engineAsset");
  auto found = asset ? assetLoadDataByEngineAssetId.find(asset->id) : assetLoadDataByEngineAssetId.end();
  if (found == assetLoadDataByEngineAssetId.end()) return;
  // A copy, because DisposeOfLoaderIfAble takes a reference, and erasing the map entry would
  // destroy the Ref that it still uses.
  const Ref<IEngineAssetLoader> loader = found->second;
  loader->RemoveNotifier(listener);
  DisposeOfLoaderIfAble(loader);
}

// Also called when a load ends that has no listener any more.
void EngineAssetAssetLoader::DisposeOfLoaderIfAble(const Ref<IEngineAssetLoader>& loader) {
  if (!loader->CanDispose()) return;
  auto found = assetLoadDataByEngineAssetId.find(loader->EngineAsset()->id);
  // After UnloadAllEngineAssets a new loader may stand under this id, and the late end of an old
  // load must not remove it.
  if (found != assetLoadDataByEngineAssetId.end() && found->second == loader) assetLoadDataByEngineAssetId.erase(found);
  Logger::LogCh("EmojiAssets", Concat("EngineAssetAssetLoader::StopCaringAboutEngineAssetDownload ",
                                      loader->EngineAsset()->id, " disposing of EngineAsset loader"));
  loader->Dispose();
}

void EngineAssetAssetLoader::UnloadAllEngineAssets() {
  // Emptying the map first keeps the loop valid even if a call made during Dispose changes the
  // map.
  for (auto& [id, loader] : std::exchange(assetLoadDataByEngineAssetId, {})) loader->Dispose();
}

}  // namespace lumaro
