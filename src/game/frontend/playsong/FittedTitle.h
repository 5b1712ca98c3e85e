#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// Chooses the largest text size for its title that leaves enough space for the light box. A long title, a low screen or
// many other elements make it smaller.
class FittedTitle final : public Component {
 public:
  void OnLateUpdate() override;

 private:
  Ref<RectTransform> box;         // the light box, which shrinks when the title grows
  float leastShareOfBox = 0.34f;  // the smallest height of the light box, as a share of the page's height
  Ref<RectTransform> page;
  std::string fittedText;
  Vec2 fittedRoom;

 public:
  using Authored = Fields<Component, &FittedTitle::box, &FittedTitle::page, &FittedTitle::leastShareOfBox>;
};

}  // namespace lumaro
