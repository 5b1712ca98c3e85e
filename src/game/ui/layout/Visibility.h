#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Shows a heading, say, only while any of the things below it is active.
class ParentHider final : public Component {
 public:
  void OnUpdate() override;

 private:
  std::vector<Ref<SceneObject>> ToMonitor, ToToggle;
  bool isToggledOn = true;

 public:
  using Authored = Fields<Component, &ParentHider::ToMonitor, &ParentHider::ToToggle>;
};

// Keeps costly things asleep while its rectangle cannot be seen: outside a mask, or else outside its canvas.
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

}  // namespace lumaro
