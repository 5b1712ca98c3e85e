#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

class DeviceProfile;
class ManualCalibrationTestingStep;
class SwayText;
class UIButton;

struct ManualCalibrationUtils {
  static int ConvertToMS(double seconds);
  static float ConvertToSeconds(int ms) { return static_cast<float>(ms) / 1000; }
};

// How much later than the music's clock the player hears it, in steps of whole milliseconds. The stored value has the
// other sign: it moves the clock. A button that is held goes on stepping.
class ManualCalibrationNumericControls final : public Component {
 public:
  void Init();                             // with the value of this device's present output
  void AdjustCurrentCalibration(int way);  // 1: up, -1: down; between the signs it rests at 0
  int GetCurrentCalibrationValueMS() const { return currentCalibrationValueMS; }
  void OnInjected() override;
  void OnUpdate() override;

 private:
  const config::ManualCalibrationTestingStepSetup& Setup() const;
  void Listen(const Ref<UIButton>& button, int way);
  void Hold(int way);
  void OnResetButtonPressed();
  void SetCurrentCalibrationValueMS(int ms);

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceProfile> deviceProfile;
  Ref<ManualCalibrationTestingStep> testingInput;
  Ref<SwayText> currentCalibrationValueText;
  Ref<UIButton> upButton, downButton, resetButton;
  int currentCalibrationValueMS = 0;
  int heldWay = 0;                // of the button that is held
  float holdingTickSecsLeft = 0;  // until the next step
  bool holdIncrementing = false;  // the hold has stepped: its release is no tap

 public:
  using Authored =
      Fields<Component, &ManualCalibrationNumericControls::testingInput,
             &ManualCalibrationNumericControls::currentCalibrationValueText,
             &ManualCalibrationNumericControls::upButton, &ManualCalibrationNumericControls::downButton,
             &ManualCalibrationNumericControls::resetButton>;
};

}  // namespace lumaro
