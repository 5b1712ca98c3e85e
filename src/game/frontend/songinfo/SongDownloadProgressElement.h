#pragma once
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

class BeatmapDataAssetsLoader;
class FlowMultiToggle;
class ProgressBar;
class SwayText;
class UIButton;

// Shows whether a song has been downloaded, is waiting for its download, or how much has been downloaded. With a resume
// button, it also shows when downloads are paused, and the player can continue them.
class SongDownloadProgressElement final : public Component, public iSongAudioDownloadListener {
 public:
  void Setup(Ptr<config::SongTemplate> song, Ptr<config::BeatmapVariant> variant = {});
  void Clear();
  void Hide();
  void SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) override;

  void OnStarted() override;
  void OnDestroyed() override { Clear(); }

 private:
  void OnPauseChanged(const AppAssetBundleDownloadActiveChanged&);
  void WaitForBeatmapData();

  Inject<SongAssetLoader> songAssetLoader;
  Inject<AppAssetBundleQueue> assetBundleQueue;
  Inject<Signal<AppAssetBundleDownloadActiveChanged>> pauseChangedListener;
  Inject<BeatmapDataAssetsLoader> beatmapDataAssetsLoader;
  Ptr<config::SongTemplate> Song;
  Ptr<config::BeatmapVariant> beatmapVariant;

  Ref<SwayText> pausedTxt;
  Ref<ProgressBar> downloadProgress;
  Ref<FlowMultiToggle> state;
  Ref<UIButton> resumeBtn;

 public:
  using Authored =
      Fields<Component, &SongDownloadProgressElement::pausedTxt, &SongDownloadProgressElement::downloadProgress,
             &SongDownloadProgressElement::state, &SongDownloadProgressElement::resumeBtn>;
};

// Shows the progress of all downloads, such as "3 of 8".
class TotalDownloadProgressElement final : public Component {
 public:
  void OnUpdate() override;

 private:
  Inject<AppAssetBundleQueue> assetBundleQueue{optional};
  Ref<SwayText> progressTxt;
  Ref<FlowMultiToggle> state;
  Ref<ProgressBar> fillImage;

 public:
  using Authored = Fields<Component, &TotalDownloadProgressElement::progressTxt, &TotalDownloadProgressElement::state,
                          &TotalDownloadProgressElement::fillImage>;
};

}  // namespace lumaro
