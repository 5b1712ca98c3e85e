#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "model/config/game.fwd.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class AppAssetBundleQueue;
class SongArtworkLoader;
class SongAudioLoader;

enum class SongAudioLoadState { Unknown, NotDownloading, InDownloadQueue, Downloading, AudioAvailable };
struct SongAudioLoadData {
  Ptr<config::SongTemplate> SongTemplate;
  float Progress = 1;  // 0 to 1
};
class iSongAudioDownloadListener {
 public:
  virtual ~iSongAudioDownloadListener() = default;
  virtual void SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) = 0;
};

enum class SongArtworkLoadState { Unknown, InDownloadQueue, Downloading, LoadingArtwork, ArtworkLoaded };
struct SongArtworkLoadData {
  Ptr<config::SongTemplate> SongTemplate;
  Ref<Sprite> Artwork;  // a placeholder until the cover is loaded
  float Progress = 1;   // 0 to 1
};
class iSongArtworkLoadListener {
 public:
  virtual ~iSongArtworkLoadListener() = default;
  virtual void SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) = 0;
};

// Downloads the music and the covers of songs, and reports the progress to its listeners.
// Each request needs a call of the matching StopCaring… function. When a cover has no listener any more, it is
// unloaded.
class SongAssetLoader final : public Object, public IDiDestroyedHandler {
 public:
  Task<> Initialise();  // call this once in a session, before a song is shown
  bool HasDownloadedAudioForSong(const config::SongTemplate* song) const;

  // With activateDownload the music is downloaded before everything else, because the player has selected the song.
  // Without it, the listener only gets the progress.
  void RequestSongAudioDownloadUpdates(const Ptr<config::SongTemplate>& song, iSongAudioDownloadListener* listener,
                                       bool activateDownload, bool notifyImmediately);
  void NotifyCurrentSongAudioDownloadUpdate(
      const Ptr<config::SongTemplate>& song, iSongAudioDownloadListener* listener);
  void StopCaringAboutSongAudioDownload(const config::SongTemplate* song, iSongAudioDownloadListener* listener);

  void RequestSongArtwork(const Ptr<config::SongTemplate>& song, iSongArtworkLoadListener* listener,
                          bool notifyImmediately);
  void StopCaringAboutSongArtwork(const config::SongTemplate* song, iSongArtworkLoadListener* listener);

  void OnDiDestroyed() override;

 private:
  SongAudioLoader& AudioLoader(const Ptr<config::SongTemplate>& song);
  Task<> UnloadUnusedArtwork(std::uint32_t songId);
  void KeepPlaceholder(const ObjectLoadResult<DrovikAssetObjectWrapper<Sprite>>& result) {
    unloadedSongArtworkSpriteWrapper = result.Object;
  }

  Inject<DrovikAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;
  Inject<AppAssetBundleQueue> assetBundleQueue;
  Inject<DiContainer> container;
  Inject<ICoroutineRunner> coroutineRunner;
  Ref<DrovikAssetObjectWrapper<Sprite>> unloadedSongArtworkSpriteWrapper;
  std::unordered_map<std::uint32_t, Ref<SongAudioLoader>> songAudioLoadDataBySongTemplateId;
  std::unordered_map<std::uint32_t, Ref<SongArtworkLoader>> songArtworkLoadDataBySongTemplateId;
};

}  // namespace lumaro
