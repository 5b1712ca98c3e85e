#include "game/assets/streaming/SongArtworkLoader.h"

#include "engine/render/Sprite.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

static SongArtworkLoadState ArtworkStateOf(EngineAssetLoadState state) {
  switch (state) {
    case EngineAssetLoadState::InDownloadQueue: return SongArtworkLoadState::InDownloadQueue;
    case EngineAssetLoadState::Downloading: return SongArtworkLoadState::Downloading;
    case EngineAssetLoadState::LoadingObject: return SongArtworkLoadState::LoadingArtwork;
    case EngineAssetLoadState::ObjectLoaded: return SongArtworkLoadState::ArtworkLoaded;
    case EngineAssetLoadState::Unknown: break;
  }
  return SongArtworkLoadState::Unknown;
}

// A running load cannot be stopped. Its loader is disposed when the load has ended.
static void DisposeIfUnwanted(const Ref<IEngineAssetLoader>& loader) {
  if (loader->CanDispose()) loader->Dispose();
}

void SongArtworkLoader::Initialise(Ptr<config::SongTemplate> song, Ref<Sprite> placeholder) {
  defaultSprite = std::move(placeholder);
  loadData = {std::move(song), defaultSprite};
}

// For some songs the game no longer has the right to show the cover.
Ptr<assets::EngineAsset> SongArtworkLoader::ChooseCover() const {
  const Ptr<config::SongTemplate>& song = loadData.SongTemplate;
  if (!song || !song->CoverArtAsset()) return nullptr;
  if (!song->banGroup() || !song->banGroup()->hideCoverArt) return song->CoverArtAsset();
  return gameConfig->SongDisableSettings ? gameConfig->SongDisableSettings->disabledCoverArt() : nullptr;
}

void SongArtworkLoader::LoadSongArtwork(iSongArtworkLoadListener* listener, bool notifyImmediately) {
  loadNotifiers.Add(listener);
  if (listener && notifyImmediately) listener->SongArtworkLoadUpdate(loadState, loadData);
  if (coverLoader) {
    if (listener) listener->SongArtworkLoadUpdate(loadState, loadData);
    return;
  }
  coverLoader = container->Create<EngineAssetLoader<Sprite>>();
  coverLoader->Initialise(ChooseCover(), &DisposeIfUnwanted);
  coverLoader->Load(this, AssetLoadingPriority::ARTWORK_FOR_SHOWING_DOWNLOAD_PRIORITY, /*notifyImmediately=*/false);
}

void SongArtworkLoader::AssetBundleLoadUpdate(EngineAssetLoadState state, const EngineAssetLoadProgressData& data) {
  loadState = ArtworkStateOf(state);
  loadData.Artwork = data.LoadedObject ? SpriteOf(data.LoadedObject) : defaultSprite;
  loadData.Progress = data.Progress;
  loadNotifiers.Tell([this](iSongArtworkLoadListener& each) { each.SongArtworkLoadUpdate(loadState, loadData); });
}

void SongArtworkLoader::Dispose() {
  if (!coverLoader) return;
  coverLoader->RemoveAllNotifiers();
  DisposeIfUnwanted(coverLoader);
}

}  // namespace lumaro
