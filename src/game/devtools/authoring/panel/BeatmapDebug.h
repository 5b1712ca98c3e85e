#pragma once
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class BasicHoldButton;
class BeatmapDebugModel;
class SwayText;
class UIButton;

// The panel for authors over a song. It shows which beatmap is playing, and has buttons to move through the song.
class BeatmapDebug final : public UIScreen {
 public:
  BackKey OnBackKey() override { return BackKey::NotMine; }  // the back key pauses the song
  void OnInjected() override;

 private:
  void ShowBeatmap();

  Inject<BeatmapDebugModel> model;
  Ref<SwayText> bpmText, trackText, idLabel, description, flawlessText, calibrationText;
  Ref<UIButton> flawlessButton, fastForwardButton, rewindButton;
  Ref<UIButton> skipToNextCheckpointButton, skipToPreviousCheckpointButton;
  Ref<BasicHoldButton> positiveCalibrationButton, negativeCalibrationButton;

 public:
  using Self = BeatmapDebug;
  using Authored =
      Fields<UIScreen, &Self::bpmText, &Self::trackText, &Self::idLabel, &Self::description, &Self::flawlessText,
             &Self::calibrationText, &Self::flawlessButton, &Self::fastForwardButton, &Self::rewindButton,
             &Self::skipToNextCheckpointButton, &Self::skipToPreviousCheckpointButton, &Self::positiveCalibrationButton,
             &Self::negativeCalibrationButton>;
};

}  // namespace lumaro
