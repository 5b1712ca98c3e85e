#pragma once
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/SwayListFiller.h"
#include "model/config/beatmaps.h"

namespace lumaro {

class BeatmapDataAssetsLoader;
class BeatmapSongListScreenSongElement;
class SongInfoElement;
class SwayText;
class UIButton;

// A beatmap variant in the authors' song list.
struct BeatmapSongListScreenSongListData {
  Ptr<config::SongTemplate> SongTemplate;  // null: the song of the variant
  Ptr<config::BeatmapVariant> Variant;
  bool Selected = false;
  Callback<BeatmapSongListScreenSongElement*> OnSongMenuItemSelected, OnSongMenuItemPreviewSelected;
};

// A row of the authors' song list. It shows whether the notes and the music are on the device. A tap selects the row if
// both are there; otherwise it downloads the music.
class BeatmapSongListScreenSongElement final
    : public BaseListItem<std::shared_ptr<BeatmapSongListScreenSongListData>>,
      public iSongAudioDownloadListener {
 public:
  const Ptr<config::SongTemplate>& SongTemplate() const { return songTemplate; }
  const Ptr<config::BeatmapVariant>& BeatmapVariant() const { return beatmapVariant; }

  void Refresh() override { SetupVisuals(); }
  void SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) override;
  void OnInjected() override;
  void OnDestroyed() override;

 private:
  void SetupVisuals();
  void UpdateInfo();
  void UpdateAssetInfo(std::string_view info);
  void ShowSelected();
  void OnButtonClicked();
  void OnPreviewClicked();
  void OnBeatmapDataLoaded(const Ptr<config::BeatmapVariant>& variant);
  void StopListeningToSongDownloadUpdates();

  Inject<SongAssetLoader> songAssetLoader;
  Inject<BeatmapDataAssetsLoader> beatmapDataAssetsLoader;

  Ref<SongInfoElement> songInfo;
  Ref<UIButton> button, previewButton;
  Ref<SwayText> beatmapId, assetInfo;
  Ref<SceneObject> backgroundImage, backgroundSelectedImage;

  Ptr<config::SongTemplate> songTemplate;
  Ptr<config::BeatmapVariant> beatmapVariant;
  SongAudioLoadState songAudioLoadState = SongAudioLoadState::Unknown;
  SongAudioLoadData songAudioLoadData;
  bool beatmapDataLoaded = false;

 public:
  using Self = BeatmapSongListScreenSongElement;
  using Authored = Fields<BaseListItem, &Self::songInfo, &Self::button, &Self::previewButton, &Self::beatmapId,
                          &Self::assetInfo, &Self::backgroundImage, &Self::backgroundSelectedImage>;
};

class BeatmapSongListScreenSongListElement final
    : public SwayListFiller<BeatmapSongListScreenSongElement, std::shared_ptr<BeatmapSongListScreenSongListData>> {
 public:
  using Authored = Fields<SwayListFiller>;
};

}  // namespace lumaro
