/*
 * Shares one loader per asset id among the listeners of that asset. A request finds or creates the
 * loader in the map and hands it the listener. The loader does the work and calls
 * DisposeOfLoaderIfAble when an object load ends. A listener that was added must be taken off with
 * StopCaringAboutEngineAssetDownload, or the asset stays loaded until everything is unloaded.
 */
#pragma once
#include "game/assets/streaming/EngineAssetLoader.h"

namespace lumaro {

// Loads pictures and other assets for screens, and downloads them if necessary. Each asset is loaded once. It is
// unloaded when its last listener stops listening.
//   loader->LoadEngineAsset<Sprite>(
//       card->image(), this, AssetLoadingPriority::CALLING_CARD_PRIORITY, /*notifyImmediately=*/true);
class EngineAssetAssetLoader final : public Object, public IDiDestroyedHandler {
 public:
  // A null asset is ignored, and the listener hears nothing.
  template <class T>
  void LoadEngineAsset(const Ptr<assets::EngineAsset>& asset, iEngineAssetLoadProgressListener* listener, int priority,
                       bool notifyImmediately) {
    if (asset) GetOrCreateEngineAssetLoader<T>(asset)->Load(listener, priority, notifyImmediately);
  }
  template <class T>  // only listens, and does not start a load
  void RequestUpdatesForAssetLoad(const Ptr<assets::EngineAsset>& asset, iEngineAssetLoadProgressListener* listener,
                                  bool notifyImmediately) {
    LogRequest("RequestAssetDownloadUpdates", asset.get(), "with null asset");
    if (asset) GetOrCreateEngineAssetLoader<T>(asset)->UpdateForEngineAssetDownload(listener, notifyImmediately);
  }
  // Tells the listener the present state once, without adding it to the list. A loader that has
  // not started reports Unknown.
  template <class T>
  void NotifyCurrentEngineAssetDownloadUpdate(
      const Ptr<assets::EngineAsset>& asset, iEngineAssetLoadProgressListener* listener) {
    if (asset) GetOrCreateEngineAssetLoader<T>(asset)->Notify(listener);
  }
  void StopCaringAboutEngineAssetDownload(
      const Ptr<assets::EngineAsset>& asset, iEngineAssetLoadProgressListener* listener);
  void UnloadAllEngineAssets();
  void OnDiDestroyed() override { UnloadAllEngineAssets(); }

 private:
  // The map key has no type, so the T of the first request decides which loader later callers
  // share.
  template <class T>
  Ref<IEngineAssetLoader> GetOrCreateEngineAssetLoader(const Ptr<assets::EngineAsset>& asset) {
    // Inserts an empty Ref for a new id, which is filled below.
    Ref<IEngineAssetLoader>& loader = assetLoadDataByEngineAssetId[asset->id];
    if (!loader) {
      loader = container->Create<EngineAssetLoader<T>>();
      loader->Initialise(asset, {this, &EngineAssetAssetLoader::DisposeOfLoaderIfAble});
    }
    return loader;
  }
  static void LogRequest(const char* operation, const assets::EngineAsset* asset, const char* withoutAsset);
  void DisposeOfLoaderIfAble(const Ref<IEngineAssetLoader>& loader);

  Inject<DiContainer> container;
  std::unordered_map<std::string, Ref<IEngineAssetLoader>> assetLoadDataByEngineAssetId;
};

}  // namespace lumaro
