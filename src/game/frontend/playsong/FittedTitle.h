#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// Gives the title on its object the largest type in which it still leaves the box of light its room: a long name, a low
// screen or a full page make it smaller.
class FittedTitle final : public Component {
 public:
  void OnLateUpdate() override;

 private:
  Ref<RectTransform> box;         // the gap that gives up what the title takes
  float leastShareOfBox = 0.34f;  // of the page's height
  Ref<RectTransform> page;
  std::string fittedText;
  Vec2 fittedRoom;

 public:
  using Authored = Fields<Component, &FittedTitle::box, &FittedTitle::page, &FittedTitle::leastShareOfBox>;
};

}  // namespace lumaro
