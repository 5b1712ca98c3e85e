#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A component of the song's camera. Other classes can inject it to find that camera.
class GameCamera final : public Component {
 public:
  const Ref<lumaro::Camera>& Cam() const { return Camera; }

 private:
  Ref<lumaro::Camera> Camera;

 public:
  using Authored = Fields<Component, &GameCamera::Camera>;
};

}  // namespace lumaro
