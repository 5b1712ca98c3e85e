#pragma once
#include "core/math/Rect.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Shows the console when a finger stays in the top left corner of the screen. This also works while input is locked or
// the game's time is stopped. When the finger leaves the corner, the counted time stays. Lifting the finger resets it.
class OVCVisibleOnPress final : public Component {
 public:
  static OVCVisibleOnPress* RegisterToConsole();  // null when there is no console
  float secsRequiredToPress = 1;
  Rect pressArea{0, 0, 100, 100};  // pixels; the area always stays at the top of the screen
  void OnUpdate() override;

 private:
  float secsPressed = 0;

 public:
  using Authored = Fields<Component, &OVCVisibleOnPress::secsRequiredToPress, &OVCVisibleOnPress::pressArea>;
};

}  // namespace lumaro
