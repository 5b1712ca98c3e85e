#pragma once
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

class BeatmapDataAssetsLoader;

// Brings what some songs need to be played: music, notes and cover. It shows how far they are, and tells once when all
// are there.
class SongSelectDataDownloadScreen final
    : public Component,
      public iSongAudioDownloadListener,
      public iSongArtworkLoadListener {
 public:
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;
  void Setup(const Beatmaps& beatmaps, Callback<> onComplete = {});  // may add songs to earlier ones
  float GetDownloadProgress() const;                                 // 0 to 1
  bool DownloadComplete() const { return downloadComplete; }
  bool HasFailed() const { return hasFailed; }  // notes could not be had, so it will never be complete

  void SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) override;
  void SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  struct DataProgress {
    Ptr<config::SongTemplate> Song;
    float ArtworkProgress = 0, AudioProgress = 0;
    int NumBeatmaps = 0, NumBeatmapsLoaded = 0;
    float TotalProgress() const;
  };
  void Follow(const Ptr<config::SongTemplate>& song);
  void LoadNotes(const Ptr<config::BeatmapVariant>& variant, std::uint32_t songId);

  Inject<SongAssetLoader> songAssetLoader;
  Inject<BeatmapDataAssetsLoader> beatmapDataAssetsLoader;
  std::unordered_map<std::uint32_t, DataProgress> dataProgress;  // by the song's id
  Callback<> onComplete;
  bool downloadComplete = true;
  bool hasFailed = false;
  Ref<Image> progressFill;

 public:
  using Authored = Fields<Component, &SongSelectDataDownloadScreen::progressFill>;
};

}  // namespace lumaro
