#pragma once
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

class AppAssetBundleQueue;
class BeatmapDataAssetsLoader;

// Downloads everything that is needed to play some songs: music, notes and covers. It shows the progress, and calls a
// function when everything is on the device, or when it gives up.
class SongSelectDataDownloadScreen final
    : public Component,
      public iSongAudioDownloadListener,
      public iSongArtworkLoadListener {
 public:
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;
  void Setup(const Beatmaps& beatmaps, Callback<> onEnd = {});  // adds songs to those of earlier calls
  float GetDownloadProgress() const;                            // 0 to 1
  bool DownloadComplete() const { return downloadComplete; }
  // True when notes could not be loaded, or nothing has arrived for a long time.
  bool HasFailed() const { return hasFailed; }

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
  void Follow(const Ptr<config::SongTemplate>& song, const config::BeatmapVariant* variant);
  void LoadNotes(const Ptr<config::BeatmapVariant>& variant, std::uint32_t songId);
  void CheckStandstill();

  Inject<AppAssetBundleQueue> downloads;
  Inject<SongAssetLoader> songAssetLoader;
  Inject<BeatmapDataAssetsLoader> beatmapDataAssetsLoader;
  std::unordered_map<std::uint32_t, DataProgress> dataProgress;  // the key is the song's id
  Callback<> onEnd;
  bool downloadComplete = true;
  bool hasFailed = false;
  float furthest = 0;  // an interrupted download starts again at 0, which must not count as progress
  double lastArrival = 0;
  Ref<Image> progressFill;

 public:
  using Authored = Fields<Component, &SongSelectDataDownloadScreen::progressFill>;
};

}  // namespace lumaro
