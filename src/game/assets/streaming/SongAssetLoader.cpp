#include "game/assets/streaming/SongAssetLoader.h"

#include "engine/render/Sprite.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongArtworkLoader.h"
#include "game/assets/streaming/SongAudioLoader.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

Task<> SongAssetLoader::Initialise() {
  const auto& settings = gameConfig->SongSettings;
  co_await assetLoader->LoadObjectAsyncCoroutine<Sprite>(
      settings ? settings->SongNotLoadedSprite() : nullptr, {this, &SongAssetLoader::KeepPlaceholder});
}

void SongAssetLoader::OnDiDestroyed() {
  for (auto& [id, loader] : std::exchange(songArtworkLoadDataBySongTemplateId, {})) loader->Dispose();
  if (unloadedSongArtworkSpriteWrapper) unloadedSongArtworkSpriteWrapper->Dispose();
}

bool SongAssetLoader::HasDownloadedAudioForSong(const config::SongTemplate* song) const {
  const assets::EngineAsset* audio = song ? song->audioAsset() : nullptr;
  return audio && (!audio->bundle() || assetBundleQueue->IsAssetBundleOnDevice(audio->bundle()));
}

SongAudioLoader& SongAssetLoader::AudioLoader(const Ptr<config::SongTemplate>& song) {
  Ref<SongAudioLoader>& loader = songAudioLoadDataBySongTemplateId[song->id];
  if (!loader) {
    loader = container->Create<SongAudioLoader>();
    loader->Initialise(song);
  }
  return *loader;
}

void SongAssetLoader::RequestSongAudioDownloadUpdates(
    const Ptr<config::SongTemplate>& song, iSongAudioDownloadListener* listener, bool activateDownload,
    bool notifyImmediately) {
  if (song) AudioLoader(song).UpdateForSongAudioDownload(listener, activateDownload, notifyImmediately);
}

void SongAssetLoader::NotifyCurrentSongAudioDownloadUpdate(
    const Ptr<config::SongTemplate>& song, iSongAudioDownloadListener* listener) {
  if (song) AudioLoader(song).Notify(listener);
}

void SongAssetLoader::StopCaringAboutSongAudioDownload(
    const config::SongTemplate* song, iSongAudioDownloadListener* listener) {
  auto found = song ? songAudioLoadDataBySongTemplateId.find(song->id) : songAudioLoadDataBySongTemplateId.end();
  if (found == songAudioLoadDataBySongTemplateId.end()) return;
  found->second->RemoveNotifier(listener);
  if (found->second->HasNotifiers()) return;
  found->second->Dispose();
  songAudioLoadDataBySongTemplateId.erase(found);
}

void SongAssetLoader::RequestSongArtwork(
    const Ptr<config::SongTemplate>& song, iSongArtworkLoadListener* listener, bool notifyImmediately) {
  if (!song) return;
  Ref<SongArtworkLoader>& loader = songArtworkLoadDataBySongTemplateId[song->id];
  if (!loader) {
    loader = container->Create<SongArtworkLoader>();
    loader->Initialise(song, unloadedSongArtworkSpriteWrapper ? unloadedSongArtworkSpriteWrapper->Object() : nullptr);
  }
  Ref<SongArtworkLoader>(loader)->LoadSongArtwork(listener, notifyImmediately);
}

void SongAssetLoader::StopCaringAboutSongArtwork(const config::SongTemplate* song, iSongArtworkLoadListener* listener) {
  auto found = song ? songArtworkLoadDataBySongTemplateId.find(song->id) : songArtworkLoadDataBySongTemplateId.end();
  if (found == songArtworkLoadDataBySongTemplateId.end()) return;
  found->second->RemoveNotifier(listener);
  if (!found->second->HasNotifiers()) coroutineRunner->StartCoroutine(UnloadUnusedArtwork(song->id));
}

// Waits a frame, because a list that is filled again releases its covers and requests most of them anew. They would
// vanish for as long as they load.
Task<> SongAssetLoader::UnloadUnusedArtwork(std::uint32_t songId) {
  co_await NextFrame();
  auto found = songArtworkLoadDataBySongTemplateId.find(songId);
  if (found == songArtworkLoadDataBySongTemplateId.end() || found->second->HasNotifiers()) co_return;
  found->second->Dispose();
  songArtworkLoadDataBySongTemplateId.erase(found);
}

}  // namespace lumaro
