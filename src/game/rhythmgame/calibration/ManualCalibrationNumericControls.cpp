#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"

#include "engine/input/Keyboard.h"
#include "game/app/device/DeviceProfile.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"
#include "game/text/SwayText.h"
#include "game/ui/input/UIInteractionComponent.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// If the content has a minimum above the maximum, this returns the minimum.
static int WithinLimits(int ms, const config::ManualCalibrationTestingStepSetup& setup) {
  return std::max(std::min(ms, setup.NumericMaximumValueMS), setup.NumericMinimumValueMS);
}

void ManualCalibrationNumericControls::OnInjected() {
  upButton->AddListener({this, &ManualCalibrationNumericControls::OnUpButtonPressed});
  downButton->AddListener({this, &ManualCalibrationNumericControls::OnDownButtonPressed});
  resetButton->AddListener({this, &ManualCalibrationNumericControls::OnResetButtonPressed});
  if (resetBluetoothButton)
    resetBluetoothButton->AddListener({this, &ManualCalibrationNumericControls::OnResetButtonPressed});

  const auto* setup = GetTestingStepSetup();
  if (!setup) return;
  if (currentCalibrationValueText) currentCalibrationValueText->Owner()->SetActive(setup->NumericShowCurrentValue);
  if (setup->AutoIncrementsOnHoldAfterSecs > 0 && setup->AutoIncrementsOnHoldStepSecs > 0) {
    ListenForHold(*upButton, holdingUpBtn);
    ListenForHold(*downButton, holdingDownBtn);
  }
}

void ManualCalibrationNumericControls::OnUpdate() {
  if (testingInput) testingInput->Tick();
  // As the buttons on the screen: left makes the shown number smaller.
  if (Keyboard::WentDown(Key::Left)) AdjustCurrentCalibration(1);
  if (Keyboard::WentDown(Key::Right)) AdjustCurrentCalibration(-1);
  if (holdingUpBtn || holdingDownBtn) RepeatHeldButton();
}

// ---- Value

void ManualCalibrationNumericControls::Init() {
  int value = ManualCalibrationUtils::ConvertToMS(StartingCalibration());
  if (const auto* setup = GetTestingStepSetup()) {
    value = WithinLimits(value, *setup);
    const bool takesNegativeStep = value < 0 && setup->NumericButtonAdjustmentAmountMS >= 1;
    const int step =
        takesNegativeStep ? setup->NumericButtonAdjustmentAmountMS : setup->NumericButtonPositiveAdjustmentAmountMS;
    if (step >= 1)
      value = static_cast<int>(std::nearbyint(static_cast<float>(value) / static_cast<float>(step))) * step;
  }
  const bool resetsBluetooth =
      resetBluetoothButton && HasUsualBluetoothDelay() && Lang::HasTran("calibration-reset-bluetooth-btn");
  resetButton->Owner()->SetActive(!resetsBluetooth);
  if (resetBluetoothButton) resetBluetoothButton->Owner()->SetActive(resetsBluetooth);
  totalPressesUp = 0;
  totalPressesDown = 0;
  if (testingInput) testingInput->Reset();
  SetCurrentCalibrationValueMS(value);
}

float ManualCalibrationNumericControls::StartingCalibration() const {
  const bool isBluetooth = deviceProfile->HearsByBluetooth();
  const bool changedByUser =
      isBluetooth ? deviceSettings->BluetoothAudioCalibrationChangedByUser.Value()
                  : deviceSettings->SpeakerAudioCalibrationChangedByUser.Value();
  if (!changedByUser && gameConfig->Calibration && gameConfig->Calibration->keepDefaultCalibrationInUI)
    return DeviceDefault();
  return isBluetooth ? deviceSettings->BluetoothAudioCalibrationSeconds.Value()
                     : deviceSettings->SpeakerAudioCalibrationSeconds.Value();
}

float ManualCalibrationNumericControls::DeviceDefault() const {
  return deviceProfile->HearsByBluetooth()
             ? deviceProfile->GetDefaultBluetoothCalibrationForDevice()
             : deviceProfile->GetDefaultSpeakerCalibrationForDevice();
}

bool ManualCalibrationNumericControls::HasUsualBluetoothDelay() const {
  return deviceProfile->HearsByBluetooth() && DeviceDefault() != 0;
}

void ManualCalibrationNumericControls::AdjustCurrentCalibration(int way) {
  const auto* setup = GetTestingStepSetup();
  if (!setup) return;
  const int now = currentCalibrationValueMS;
  const bool isUp = way >= 1;
  int change = way * setup->NumericButtonAdjustmentAmountMS;
  if (isUp && now >= 0) change = setup->NumericButtonPositiveAdjustmentAmountMS;
  if (!isUp && now >= 1) change = -now;
  Logger::InfoCh(ManualCalibrationUtils::kChannel, "Adjusting current calibration value (", now, ") by:", change,
                 ", new value will be:", now + change);
  ++(isUp ? totalPressesUp : totalPressesDown);
  SetCurrentCalibrationValueMS(WithinLimits(now + change, *setup));
}

void ManualCalibrationNumericControls::OnResetButtonPressed() {
  SetCurrentCalibrationValueMS(ManualCalibrationUtils::ConvertToMS(DeviceDefault()));
  const std::string warning = "calibration-default-bluetooth-warning";
  if (!HasUsualBluetoothDelay() || !Lang::HasTran(warning)) return;
  ShowPopupWithButtonsEvent popup;
  popup.Description = Lang::Tran(warning);
  popup.ButtonA.Text = Lang::Tran("button-close");
  showPopup->Dispatch(popup);
}

void ManualCalibrationNumericControls::SetCurrentCalibrationValueMS(int ms) {
  currentCalibrationValueMS = ms;
  // With Bluetooth, the button also explains the usual delay.
  const bool isDefault = ms == ManualCalibrationUtils::ConvertToMS(DeviceDefault());
  resetButton->SetInteractable(!isDefault || HasUsualBluetoothDelay());
  UpdateCalibrationDisplayValue(ms);
}

void ManualCalibrationNumericControls::UpdateCalibrationDisplayValue(int currentValueMS) {
  int value = currentValueMS;
  if (currentCalibrationValueText) {
    const auto* setup = GetTestingStepSetup();
    if (setup && setup->NumericCalibrationSignFlipped) value = -value;
    std::string format;
    if (value > 0) format = currentCalibrationValuePositiveOverride;
    if (value < 0) format = currentCalibrationValueNegativeOverride;
    if (format.empty()) format = currentCalibrationValueFormatOverride;
    if (format.empty()) format = "manual-calibration-numeric-number-format";
    if (Lang::HasTran(format))
      currentCalibrationValueText->SetLoc(SwayLang::GetTranslator(format).Bind("amount", -value));
  }
  if (!testingInput) return;
  testingInput->SetPerfectBarOffset(ManualCalibrationUtils::ConvertToSeconds(value));
  testingInput->SetPredictedCalibrationOffset(ManualCalibrationUtils::ConvertToSeconds(value));
}

void ManualCalibrationNumericControls::SetRandomOffset(float seconds) {
  if (testingInput) testingInput->SetClockOffset(seconds);
}

// ---- Held buttons

void ManualCalibrationNumericControls::ListenForHold(UIButton& button, bool& isHeld) {
  auto* finger = button.GetComponent<UIInteractionComponent>();
  if (!finger) return;
  finger->AddEnterListener({this, [this, &isHeld] {
                              const auto* setup = GetTestingStepSetup();
                              if (!setup) return;
                              isHeld = true;
                              holdIncrementing = false;
                              holdingTickSecsLeft = setup->AutoIncrementsOnHoldAfterSecs;
                            }});
  finger->AddExitListener({this, [this](bool) { ReleaseButtons(); }});
}

void ManualCalibrationNumericControls::ReleaseButtons() {
  holdingUpBtn = false;
  holdingDownBtn = false;
}

void ManualCalibrationNumericControls::RepeatHeldButton() {
  holdingTickSecsLeft -= FrameClock::Current().DeltaTime();
  if (holdingTickSecsLeft > 0) return;
  holdingTickSecsLeft = GetTestingStepSetup()->AutoIncrementsOnHoldStepSecs;
  holdIncrementing = true;
  if (holdingUpBtn != holdingDownBtn) AdjustCurrentCalibration(holdingUpBtn ? 1 : -1);
}

void ManualCalibrationNumericControls::OnStepButtonPressed(int way) {
  if (!std::exchange(holdIncrementing, false)) AdjustCurrentCalibration(way);
}

// ---- Showing and hiding

void ManualCalibrationNumericControls::Show(bool show) {
  Owner()->SetActive(show);
  if (show && testingInput) testingInput->Show(true);
}

Task<> ManualCalibrationNumericControls::TransitionIn() {
  Show(true);
  ReleaseButtons();
  holdIncrementing = false;
  while (testingInput && !testingInput->HasShown()) co_await NextFrame();
}

Task<> ManualCalibrationNumericControls::TransitionOut(bool quickTransitionOut) {
  ReleaseButtons();
  if (!testingInput || !ActiveInHierarchy()) co_return;
  if (quickTransitionOut) {
    testingInput->BackButtonClose();
    while (!testingInput->HasBackButtonClosed()) co_await NextFrame();
  } else {
    testingInput->Show(false);
    while (!testingInput->HasHidden()) co_await NextFrame();
  }
}

void ManualCalibrationNumericControls::NowComplete(bool wasCancelled) {
  if (testingInput) testingInput->NowComplete(wasCancelled);
}

void ManualCalibrationNumericControls::PostCloseTidy() {
  if (testingInput) testingInput->PostCloseTidy();
}

}  // namespace lumaro
