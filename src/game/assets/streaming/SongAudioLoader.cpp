#include "game/assets/streaming/SongAudioLoader.h"

#include "model/config/songs.h"

namespace lumaro {

Ptr<assets::EngineAssetBundle> SongAudioLoader::Bundle() const {
  const assets::EngineAsset* audio = songTemplate ? songTemplate->audioAsset() : nullptr;
  return audio ? audio->bundle() : nullptr;
}

void SongAudioLoader::UpdateForSongAudioDownload(
    iSongAudioDownloadListener* listener, bool activateDownload, bool notifyImmediately) {
  loadNotifiers.Add(listener);
  if (notifyImmediately) Notify(listener);
  if (loadState == State::Init || (loadState == State::NotDownloading && activateDownload)) StartLoad(activateDownload);
}

void SongAudioLoader::StartLoad(bool activateDownload) {
  if (!songTemplate || !songTemplate->audioAsset()) {
    loadState = State::NullEngineAsset;
    return NotifyAll();
  }
  const Ptr<assets::EngineAssetBundle> bundle = Bundle();
  if (!bundle || assetBundleQueue->IsAssetBundleOnDevice(bundle)) {
    loadState = State::AudioReady;
    return NotifyAll();
  }
  Logger::LogCh(
      "SongAssets",
      Concat("SongAudioLoadState::StartLoad ", songTemplate->idLabel, " audio in bundle that needs downloading"));
  // This loader may already listen without having requested the download.
  assetBundleQueue->StopListeningForAssetBundleUpdates(bundle, this);
  loadState = activateDownload ? State::InDownloadQueue : State::NotDownloading;
  if (activateDownload)
    assetBundleQueue->DownloadAndListenForSelectedSongDownload(bundle, this, /*notifyImmediately=*/true);
  else assetBundleQueue->ListenForAssetBundleUpdates(bundle, this, /*notifyImmediately=*/true);
}

void SongAudioLoader::AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) {
  using Download = AppAssetBundleDownloadState;
  if (data.State == Download::DownloadComplete) loadState = State::AudioReady;
  else if (data.State == Download::Downloading) loadState = State::DownloadingBundle;
  progress = data.Progress;
  NotifyAll();
}

void SongAudioLoader::Notify(iSongAudioDownloadListener* listener) const {
  if (!listener) return;
  using Told = SongAudioLoadState;
  switch (loadState) {
    case State::NotDownloading: return listener->SongAudioLoadUpdate(Told::NotDownloading, {songTemplate, 1});
    case State::InDownloadQueue: return listener->SongAudioLoadUpdate(Told::InDownloadQueue, {songTemplate, 0});
    case State::DownloadingBundle: return listener->SongAudioLoadUpdate(Told::Downloading, {songTemplate, progress});
    case State::AudioReady: return listener->SongAudioLoadUpdate(Told::AudioAvailable, {songTemplate, 1});
    case State::Init:
    case State::NullEngineAsset: return listener->SongAudioLoadUpdate(Told::Unknown, {songTemplate, 1});
  }
}

void SongAudioLoader::Dispose() { assetBundleQueue->StopListeningForAssetBundleUpdates(Bundle(), this); }

}  // namespace lumaro
