/*
 * Moves one asset through its load states and tells the listeners as they change. StartLoad either
 * asks the queue for the missing bundle or goes straight to the object. The queue's updates then
 * lead to StartLoadingObject, and the subclass ends the load with ObjectLoaded. Listeners may
 * remove themselves while being told, so isLoadingAsset keeps the loader from being disposed of
 * until the object load is over.
 */
#include "game/assets/streaming/EngineAssetLoader.h"

namespace lumaro {

void IEngineAssetLoader::Initialise(Ptr<assets::EngineAsset> asset,
                                    Callback<Ref<IEngineAssetLoader>> onAssetLoadComplete) {
  engineAsset = std::move(asset);
  assetLoadComplete = std::move(onAssetLoadComplete);
}

void IEngineAssetLoader::Load(iEngineAssetLoadProgressListener* listener, int newPriority, bool notifyImmediately) {
  priority = newPriority;
  UpdateForEngineAssetDownload(listener, notifyImmediately);
  // The work starts once. Later calls find another state and just join as listeners.
  if (loadState == AssetBundleLoadState::Init) StartLoad();
}

void IEngineAssetLoader::UpdateForEngineAssetDownload(
    iEngineAssetLoadProgressListener* notifier, bool notifyImmediately) {
  loadNotifiers.Add(notifier);
  if (notifyImmediately) Notify(notifier);
}

void IEngineAssetLoader::ChangeTo(AssetBundleLoadState state) {
  loadState = state;
  loadNotifiers.Tell([this](iEngineAssetLoadProgressListener& each) { Notify(&each); });
}

void IEngineAssetLoader::StartLoad() {
  if (!engineAsset) return ChangeTo(AssetBundleLoadState::NullEngineAsset);
  const Ptr<assets::EngineAssetBundle> bundle = engineAsset->bundle();
  if (!bundle || assetBundleQueue->IsAssetBundleOnDevice(bundle)) return StartLoadingObject();
  // Set before the call, because the queue may answer at once through
  // AppAssetBundleQueueBundleDownloadUpdated, and a later assignment would overwrite that newer
  // state.
  loadState = AssetBundleLoadState::DownloadingBundle;
  assetBundleQueue->DownloadAndListenForAssetBundleUpdates(bundle, priority, this, /*notifyImmediately=*/true);
}

void IEngineAssetLoader::AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) {
  switch (data.State) {
    case AppAssetBundleDownloadState::QueuedForDownload: return ChangeTo(AssetBundleLoadState::InDownloadQueue);
    case AppAssetBundleDownloadState::Downloading: return ChangeTo(AssetBundleLoadState::DownloadingBundle);
    case AppAssetBundleDownloadState::Error: return ChangeTo(AssetBundleLoadState::Error);
    case AppAssetBundleDownloadState::DownloadComplete: return StartLoadingObject();
    case AppAssetBundleDownloadState::Unknown:
    case AppAssetBundleDownloadState::NotDownloading: return;
  }
}

void IEngineAssetLoader::StartLoadingObject() {
  // A repeated DownloadComplete must not load the object twice, so it only repeats the present
  // state to the listeners.
  if (loadState == AssetBundleLoadState::LoadingAsset || loadState == AssetBundleLoadState::AssetLoaded)
    return ChangeTo(loadState);
  isLoadingAsset = true;  // set before the notification, because a listener may remove itself
  ChangeTo(AssetBundleLoadState::LoadingAsset);
  LoadObject();
}

void IEngineAssetLoader::ObjectLoaded(Ref<iEngineAssetObjectWrapper> loaded) {
  loadedObjectWrapper = std::move(loaded);
  // isLoadingAsset is still true here, so a listener that leaves during this call does not get the
  // loader disposed of under it.
  ChangeTo(loadedObjectWrapper ? AssetBundleLoadState::AssetLoaded : AssetBundleLoadState::Error);
  // Must be cleared before the callback. Otherwise CanDispose would refuse, and a loader whose
  // listeners have all left would stay loaded.
  isLoadingAsset = false;
  if (assetLoadComplete) assetLoadComplete(this);
}

// Progress is 0 in the queue, the queue's own figure while downloading, and 1 from then on. Init,
// a null asset and an error all come out as Unknown, so the state alone does not tell them apart.
void IEngineAssetLoader::Notify(iEngineAssetLoadProgressListener* listener) const {
  if (!listener) return;
  using Told = EngineAssetLoadState;
  switch (loadState) {
    case AssetBundleLoadState::InDownloadQueue:
      return listener->AssetBundleLoadUpdate(Told::InDownloadQueue, {engineAsset, nullptr, 0});
    case AssetBundleLoadState::DownloadingBundle:
      return listener->AssetBundleLoadUpdate(
          Told::Downloading, {engineAsset, nullptr, assetBundleQueue->GetDownloadProgress(engineAsset->bundle())});
    case AssetBundleLoadState::LoadingAsset:
      return listener->AssetBundleLoadUpdate(Told::LoadingObject, {engineAsset, nullptr, 1});
    case AssetBundleLoadState::AssetLoaded:
      return listener->AssetBundleLoadUpdate(Told::ObjectLoaded, {engineAsset, loadedObjectWrapper->BaseObject(), 1});
    case AssetBundleLoadState::Init:
    case AssetBundleLoadState::NullEngineAsset:
    case AssetBundleLoadState::Error: return listener->AssetBundleLoadUpdate(Told::Unknown, {engineAsset, nullptr, 1});
  }
}

void IEngineAssetLoader::Dispose() {
  loadNotifiers.Clear();
  if (engineAsset) assetBundleQueue->StopListeningForAssetBundleUpdates(engineAsset->bundle(), this);
  // The member is emptied before the wrapper is disposed of, so a second Dispose does not release
  // the object twice.
  if (loadedObjectWrapper) std::exchange(loadedObjectWrapper, nullptr)->Dispose();
}

}  // namespace lumaro
