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

// The calibration value in whole milliseconds, with the buttons that change it. A held button repeats. The value moves
// the beat clock, so it is negative for sound that comes late; the number shown has the other sign.
class ManualCalibrationNumericControls final : public Component {
 public:
  void Init();                             // loads the value of the current audio output
  void AdjustCurrentCalibration(int way);  // 1: up, -1: down. Down from a positive value gives 0.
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
  void SetRandomOffset(float seconds);  // moves the preview's clock, for testers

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
  void ListenForHold(UIButton& button, bool& isHeld);
  void OnStepButtonPressed(int way);
  void ReleaseButtons();
  void RepeatHeldButton();

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceProfile> deviceProfile;
  Inject<DeviceSettings> deviceSettings;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;

  Ref<ManualCalibrationTestingStep> testingInput;  // optional
  Ref<SwayText> currentCalibrationValueText;       // optional
  // Translation ids, each optional.
  std::string currentCalibrationValueFormatOverride, currentCalibrationValuePositiveOverride,
      currentCalibrationValueNegativeOverride;
  Ref<UIButton> upButton, downButton, resetButton;
  Ref<UIButton> resetBluetoothButton;  // optional

  int currentCalibrationValueMS = 0;
  int totalPressesUp = 0, totalPressesDown = 0;
  bool holdingUpBtn = false, holdingDownBtn = false;
  float holdingTickSecsLeft = 0;  // until the next repeat
  bool holdIncrementing = false;  // the hold has repeated, so its release makes no step

 public:
  using Self = ManualCalibrationNumericControls;
  using Authored =
      Fields<Component, &Self::testingInput, &Self::currentCalibrationValueText,
             &Self::currentCalibrationValueFormatOverride, &Self::currentCalibrationValuePositiveOverride,
             &Self::currentCalibrationValueNegativeOverride, &Self::upButton, &Self::downButton, &Self::resetButton,
             &Self::resetBluetoothButton>;
};

}  // namespace lumaro
