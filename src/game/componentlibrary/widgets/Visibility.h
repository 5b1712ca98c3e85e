#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Shows an object, such as a heading, only while at least one of the objects below it is active.
class ParentHider final : public Component {
 public:
  void OnUpdate() override;

 private:
  std::vector<Ref<SceneObject>> ToMonitor, ToToggle;
  bool isToggledOn = true;

 public:
  using Authored = Fields<Component, &ParentHider::ToMonitor, &ParentHider::ToToggle>;
};

// Disables expensive components while its rectangle is not visible: outside a mask, or outside the canvas if there is
// no mask.
class VisibilityEnabler final : public Component {
 public:
  using Needs = RectTransform;
  void OnUpdate() override;

 private:
  std::vector<Ref<SceneObject>> objectsToEnable;
  Ref<RectTransform> maskRect;
  std::optional<bool> wasVisible;

 public:
  using Authored = Fields<Component, &VisibilityEnabler::objectsToEnable, &VisibilityEnabler::maskRect>;
};

// Marks an object of the interface that stands in the world and not on the screen.
class WorldSpaceUI final : public Component {
 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
