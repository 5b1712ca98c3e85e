#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"

#include "game/app/device/DeviceProfile.h"
#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/input/UIInteractionComponent.h"

namespace lumaro {

int ManualCalibrationUtils::ConvertToMS(double seconds) {
  return static_cast<int>(std::floor(static_cast<float>(seconds) * 1000));
}

const config::ManualCalibrationTestingStepSetup& ManualCalibrationNumericControls::Setup() const {
  return *gameConfig->Calibration->ManualCalibrationCommonSettings->TestingStepSetup;
}

void ManualCalibrationNumericControls::OnInjected() {
  Listen(upButton, 1);
  Listen(downButton, -1);
  if (resetButton) resetButton->AddListener({this, &ManualCalibrationNumericControls::OnResetButtonPressed});
}

void ManualCalibrationNumericControls::Listen(const Ref<UIButton>& button, int way) {
  if (!button) return;
  button->AddListener({this, [this, way] {
                         if (!std::exchange(holdIncrementing, false)) AdjustCurrentCalibration(way);
                       }});
  auto* finger = button->GetComponent<UIInteractionComponent>();
  if (!finger) return;
  finger->AddEnterListener({this, [this, way] { Hold(way); }});
  finger->AddExitListener({this, [this](bool) { heldWay = 0; }});
}

void ManualCalibrationNumericControls::Hold(int way) {
  heldWay = way;
  holdIncrementing = false;
  holdingTickSecsLeft = Setup().AutoIncrementsOnHoldAfterSecs;
}

void ManualCalibrationNumericControls::OnUpdate() {
  if (heldWay == 0 || Setup().AutoIncrementsOnHoldAfterSecs <= 0 || Setup().AutoIncrementsOnHoldStepSecs <= 0) return;
  holdingTickSecsLeft -= FrameClock::Current().DeltaTime();
  if (holdingTickSecsLeft > 0) return;
  holdingTickSecsLeft = Setup().AutoIncrementsOnHoldStepSecs;
  holdIncrementing = true;
  AdjustCurrentCalibration(heldWay);
}

void ManualCalibrationNumericControls::Init() {
  heldWay = 0;
  deviceProfile->RefreshAudioCalibration();  // headphones may have come meanwhile
  const int stored = std::clamp(
      ManualCalibrationUtils::ConvertToMS(deviceProfile->AudioCalibration()), Setup().NumericMinimumValueMS,
      Setup().NumericMaximumValueMS);
  const int step =
      stored < 0 ? Setup().NumericButtonAdjustmentAmountMS : Setup().NumericButtonPositiveAdjustmentAmountMS;
  SetCurrentCalibrationValueMS(
      step >= 1 ? static_cast<int>(std::nearbyint(static_cast<float>(stored) / static_cast<float>(step))) * step
                : stored);
}

void ManualCalibrationNumericControls::AdjustCurrentCalibration(int way) {
  const int now = currentCalibrationValueMS;
  const int change =
      way <= 0 && now >= 1 ? -now
      : way >= 1 && now >= 0
          ? Setup().NumericButtonPositiveAdjustmentAmountMS
          : way * Setup().NumericButtonAdjustmentAmountMS;
  SetCurrentCalibrationValueMS(std::clamp(now + change, Setup().NumericMinimumValueMS, Setup().NumericMaximumValueMS));
}

void ManualCalibrationNumericControls::OnResetButtonPressed() {
  const bool byBluetooth = deviceProfile->HearsByBluetooth();
  SetCurrentCalibrationValueMS(ManualCalibrationUtils::ConvertToMS(
      byBluetooth ? deviceProfile->GetDefaultBluetoothCalibrationForDevice()
                  : deviceProfile->GetDefaultSpeakerCalibrationForDevice()));
}

void ManualCalibrationNumericControls::SetCurrentCalibrationValueMS(int ms) {
  currentCalibrationValueMS = ms;
  if (testingInput) testingInput->SetPerfectBarOffset(ManualCalibrationUtils::ConvertToSeconds(ms));
  if (currentCalibrationValueText)
    currentCalibrationValueText->SetLoc(
        SwayLang::GetTranslator("manual-calibration-numeric-number-format").Bind("amount", -ms));
}

}  // namespace lumaro
