#include "game/assets/streaming/SongArtworkLoader.h"

#include "engine/render/Sprite.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

void SongArtworkLoader::Initialise(Ptr<config::SongTemplate> song, Ref<Sprite> placeholder) {
  songTemplate = std::move(song);
  defaultSprite = std::move(placeholder);
}

void SongArtworkLoader::ChangeTo(State state) {
  loadState = state;
  loadNotifiers.ForEach([this](iSongArtworkLoadListener* each) { Notify(each); });
}

void SongArtworkLoader::LoadSongArtwork(iSongArtworkLoadListener* listener, bool notifyImmediately) {
  loadNotifiers.Add(listener);
  if (notifyImmediately) Notify(listener);
  if (loadState == State::Init) StartLoad();
  else Notify(listener);
}

// Some songs may be played, but their cover must no longer be shown.
void SongArtworkLoader::StartLoad() {
  Ptr<assets::EngineAsset> cover = songTemplate ? songTemplate->CoverArtAsset() : nullptr;
  if (!cover) return ChangeTo(State::NullEngineAsset);
  if (const config::SongBanGroup* ban = songTemplate->banGroup(); ban && ban->hideCoverArt) {
    const auto& settings = gameConfig->SongDisableSettings;
    Ptr<assets::EngineAsset> instead = settings ? settings->disabledCoverArt() : nullptr;
    return instead ? LoadArtwork(instead) : ChangeTo(State::NullEngineAsset);
  }
  if (!cover->bundle() || assetBundleQueue->IsAssetBundleOnDevice(cover->bundle())) return LoadArtwork(cover);
  loadState = State::DownloadingBundle;
  assetBundleQueue->DownloadAndListenForAssetBundleUpdates(
      cover->bundle(), AssetLoadingPriority::ARTWORK_FOR_SHOWING_DOWNLOAD_PRIORITY, this, /*notifyImmediately=*/true);
}

void SongArtworkLoader::LoadArtwork(Ptr<assets::EngineAsset> asset) {
  if (loadState == State::LoadingAsset || loadState == State::AssetLoaded) return ChangeTo(loadState);
  ChangeTo(State::LoadingAsset);
  assetLoader->LoadObjectAsync<Sprite>(asset, {this, &SongArtworkLoader::ArtworkLoaded});
}

void SongArtworkLoader::ArtworkLoaded(const ObjectLoadResult<DrovikAssetObjectWrapper<Sprite>>& result) {
  if (isDisposed && result.Object) return result.Object->Dispose();
  loadedArtworkWrapper = result.Object;
  ChangeTo(result.IsError() ? State::Error : State::AssetLoaded);
}

void SongArtworkLoader::AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) {
  using Download = AppAssetBundleDownloadState;
  switch (data.State) {
    case Download::QueuedForDownload: return ChangeTo(State::InDownloadQueue);
    case Download::Downloading: return ChangeTo(State::DownloadingBundle);
    case Download::DownloadComplete: return LoadArtwork(songTemplate->CoverArtAsset());
    case Download::Error: return ChangeTo(State::Error);
    case Download::Unknown:
    case Download::NotDownloading: return;
  }
}

void SongArtworkLoader::Notify(iSongArtworkLoadListener* listener) const {
  if (!listener) return;
  using Told = SongArtworkLoadState;
  switch (loadState) {
    case State::InDownloadQueue:
      return listener->SongArtworkLoadUpdate(Told::InDownloadQueue, {songTemplate, defaultSprite, 0});
    case State::DownloadingBundle:
      return listener->SongArtworkLoadUpdate(
          Told::Downloading, {songTemplate, defaultSprite,
                              assetBundleQueue->GetDownloadProgress(songTemplate->CoverArtAsset()->bundle())});
    case State::LoadingAsset:
      return listener->SongArtworkLoadUpdate(Told::LoadingArtwork, {songTemplate, defaultSprite, 1});
    case State::AssetLoaded:
      return listener->SongArtworkLoadUpdate(Told::ArtworkLoaded, {songTemplate, loadedArtworkWrapper->Object(), 1});
    case State::Init:
    case State::NullEngineAsset:
    case State::Error: return listener->SongArtworkLoadUpdate(Told::Unknown, {songTemplate, defaultSprite, 1});
  }
}

void SongArtworkLoader::Dispose() {
  isDisposed = true;
  const assets::EngineAsset* cover = songTemplate ? songTemplate->CoverArtAsset() : nullptr;
  if (cover) assetBundleQueue->StopListeningForAssetBundleUpdates(cover->bundle(), this);
  if (loadedArtworkWrapper) std::exchange(loadedArtworkWrapper, nullptr)->Dispose();
}

}  // namespace lumaro
