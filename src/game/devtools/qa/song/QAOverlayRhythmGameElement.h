#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class DeveloperSettings;
template <class T> class PlayerPrefKeyItem;

// Shows the ids of the current song, and has buttons to skip through it or to end it. It also switches two settings of
// this device. This game's songs do not use "slow playback".
class QAOverlayRhythmGameElement final : public QAOverlayElement {
 public:
  void OnUpdate() override;  // a song may start or end while the panel is shown

 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;

 private:
  void UpdateInfoFromGameSetup();
  void HandleAllFlawlessToggleChanged();
  void HandleSlowPlaybackToggleChanged();
  void Toggle(PlayerPrefKeyItem<bool>& setting);
  void SkipAheadSelected();
  void SkipToEndSelected();
  void FailSelected();
  void PlayFlawless();

  Inject<DeveloperSettings> developerSettings;

  Ref<Label> songLabel, songId, beatmapId, variantLabel;
  Ref<UIButton> allFlawlessButton, slowPlaybackButton;
  std::vector<Ref<UIButton>> shortcuts;  // disabled while no song is playing
  bool wasAvailable = false;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
