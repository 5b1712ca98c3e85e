#pragma once
#include "core/geometry/Rect.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Shows the console when a finger rests in the top left corner of the screen. This works under an input lock and while
// the game's time stands still. Leaving the corner keeps the time already held; lifting the finger resets it.
class OVCVisibleOnPress final : public Component {
 public:
  static OVCVisibleOnPress* RegisterToConsole();  // none without a console
  float secsRequiredToPress = 1;
  Rect pressArea{0, 0, 100, 100};  // pixels; its y follows the screen's height
  void OnUpdate() override;

 private:
  float secsPressed = 0;

 public:
  using Authored = Fields<Component, &OVCVisibleOnPress::secsRequiredToPress, &OVCVisibleOnPress::pressArea>;
};

}  // namespace lumaro
