#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/calibration/ManualCalibrationUtils.h"

namespace lumaro {

class DeviceProfile;
class DeviceSettings;
class ManualCalibrationTestingStep;
class SwayText;
class UIButton;
struct ShowPopupWithButtonsEvent;

// The calibration value in milliseconds, with buttons to change it. A held button repeats its change. The value is
// added to the beat clock, so it is negative for late sound. The displayed number has the opposite sign.
class ManualCalibrationNumericControls final : public Component {
 public:
  void Init();                             // loads the value of the current audio output
  void AdjustCurrentCalibration(int way);  // 1: up, -1: down; stepping down from a positive value stops at 0
  void OnUpButtonPressed() { OnStepButtonPressed(1); }
  void OnDownButtonPressed() { OnStepButtonPressed(-1); }
  void OnResetButtonPressed();
  void UpdateCalibrationDisplayValue(int currentValueMS);

  int GetCurrentCalibrationValueMS() const { return currentCalibrationValueMS; }
  void SetCurrentCalibrationValueMS(int ms);
  int GetTotalNumPressesUp() const { return totalPressesUp; }
  int GetTotalNumPressesDown() const { return totalPressesDown; }
  config::ManualCalibrationCommonSettings* GetSettings() const { return ManualCalibrationUtils::Settings(*gameConfig); }
  config::ManualCalibrationTestingStepSetup* GetTestingStepSetup() const {
    return ManualCalibrationUtils::TestingStepSetup(*gameConfig);
  }
  void SetRandomOffset(float seconds);  // shifts the clock of the preview, for testers

  void Show(bool show);
  Task<> TransitionIn();
  Task<> TransitionOut(bool quickTransitionOut);
  void NowComplete(bool wasCancelled);
  void PostCloseTidy();

  void OnInjected() override;
  void OnUpdate() override;

 private:
  float StartingCalibration() const;
  float DeviceDefault() const;
  bool HasUsualBluetoothDelay() const;  // the player hears by Bluetooth, and the content has a delay for this device
  void ListenForHold(UIButton& button, bool& isHeld);
  void OnStepButtonPressed(int way);
  void ReleaseButtons();
  void RepeatHeldButton();

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceProfile> deviceProfile;
  Inject<DeviceSettings> deviceSettings;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;

  Ref<ManualCalibrationTestingStep> testingInput;  // can be null
  Ref<SwayText> currentCalibrationValueText;       // can be null
  // Ids of translations. They can be empty.
  std::string currentCalibrationValueFormatOverride, currentCalibrationValuePositiveOverride,
      currentCalibrationValueNegativeOverride;
  Ref<UIButton> upButton, downButton, resetButton;
  Ref<UIButton> resetBluetoothButton;  // can be null

  int currentCalibrationValueMS = 0;
  int totalPressesUp = 0, totalPressesDown = 0;
  bool holdingUpBtn = false, holdingDownBtn = false;
  float holdingTickSecsLeft = 0;  // until the next repetition
  bool holdIncrementing = false;  // the held button has already repeated, so releasing it changes nothing

 public:
  using Self = ManualCalibrationNumericControls;
  using Authored =
      Fields<Component, &Self::testingInput, &Self::currentCalibrationValueText,
             &Self::currentCalibrationValueFormatOverride, &Self::currentCalibrationValuePositiveOverride,
             &Self::currentCalibrationValueNegativeOverride, &Self::upButton, &Self::downButton, &Self::resetButton,
             &Self::resetBluetoothButton>;
};

}  // namespace lumaro
