#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Only refers to an object, so that a test screen can find it.
class TestUIElement final : public Component {
 public:
  Ref<SceneObject> Target;
  using Authored = Fields<Component, &TestUIElement::Target>;
};

}  // namespace lumaro
