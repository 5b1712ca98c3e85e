#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "model/config.fwd.h"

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
  Ref<Sprite> Artwork;  // until it is loaded, one that stands for it
  float Progress = 1;   // 0 to 1
};
class iSongArtworkLoadListener {
 public:
  virtual ~iSongArtworkLoadListener() = default;
  virtual void SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) = 0;
};

// The music and the cover of songs, wherever they are: tells whoever shows a song how far its download is.
// Who has asked says when he no longer cares; with the last one the cover leaves the memory.
class SongAssetLoader final : public Object, public IDiDestroyedHandler {
 public:
  Task<> Initialise();  // once in a session, before a song is shown
  bool HasDownloadedAudioForSong(const config::SongTemplate* song) const;

  // activateDownload: before all other downloads, since the player has chosen the song. Else only who shows it is told.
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
  void KeepPlaceholder(const ObjectLoadResult<DrovikAssetObjectWrapper<Sprite>>& result) {
    unloadedSongArtworkSpriteWrapper = result.Object;
  }

  Inject<DrovikAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;
  Inject<AppAssetBundleQueue> assetBundleQueue;
  Inject<DiContainer> container;
  Ref<DrovikAssetObjectWrapper<Sprite>> unloadedSongArtworkSpriteWrapper;
  std::unordered_map<std::uint32_t, Ref<SongAudioLoader>> songAudioLoadDataBySongTemplateId;
  std::unordered_map<std::uint32_t, Ref<SongArtworkLoader>> songArtworkLoadDataBySongTemplateId;
};

}  // namespace lumaro
