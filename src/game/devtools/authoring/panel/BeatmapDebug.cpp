#include "game/devtools/authoring/panel/BeatmapDebug.h"

#include "game/devtools/authoring/panel/BeatmapDebugModel.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/BasicHoldButton.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static constexpr float kCalibrationStep = 0.01f, kCalibrationStepWhileHeld = 0.1f;  // seconds

void BeatmapDebug::OnInjected() {
  UIScreen::OnInjected();
  flawlessButton->AddListener({model, &BeatmapDebugModel::SwitchFlawless});
  fastForwardButton->AddListener({model, &BeatmapDebugModel::FastForward});
  rewindButton->AddListener({model, &BeatmapDebugModel::Rewind});
  skipToNextCheckpointButton->AddListener({model, &BeatmapDebugModel::SkipToNextCheckpoint});
  skipToPreviousCheckpointButton->AddListener({model, &BeatmapDebugModel::SkipToPreviousCheckpoint});
  positiveCalibrationButton->ButtonPress.Add({this, [this] { model->ChangeCalibration(kCalibrationStep); }});
  positiveCalibrationButton->ButtonHold.Add({this, [this] { model->ChangeCalibration(kCalibrationStepWhileHeld); }});
  negativeCalibrationButton->ButtonPress.Add({this, [this] { model->ChangeCalibration(-kCalibrationStep); }});
  negativeCalibrationButton->ButtonHold.Add({this, [this] { model->ChangeCalibration(-kCalibrationStepWhileHeld); }});

  model->BeatsPerMinuteChanged = {
      this, [this](float bpm) {
        bpmText->SetLocalisedText(Concat("BPM: ", bpm));
        ShowBeatmap();
      }};
  model->CalibrationChanged = {
      this, [this](float seconds) {
        const double hundredths = std::nearbyint(static_cast<double>(seconds) * 100);
        calibrationText->SetLocalisedText(Concat(hundredths / 100));
      }};
  model->AllFlawlessChanged = {
      this, [this](bool isOn) { flawlessText->SetLocalisedText(isOn ? "Flawless On" : "Flawless off"); }};
  model->ViewEnabled();
}

void BeatmapDebug::ShowBeatmap() {
  idLabel->SetLocalisedText(model->Id());
  description->SetLocalisedText(model->Description());
  const bool isSilent = model->IsDefaultBank();
  trackText->SetLocalisedText(isSilent ? "Using Silence" : "Track Integrated");
  trackText->SetTint(isSilent ? Color{1, 0, 0, 1} : Color{0, 1, 0, 1});
}

}  // namespace lumaro
