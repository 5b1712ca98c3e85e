#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Sits on the camera of the rhythm game, so that others can have it injected.
class GameCamera final : public Component {
 public:
  const Ref<lumaro::Camera>& Cam() const { return Camera; }

 private:
  Ref<lumaro::Camera> Camera;

 public:
  using Authored = Fields<Component, &GameCamera::Camera>;
};

}  // namespace lumaro
