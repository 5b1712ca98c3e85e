#pragma once
#include "engine/render/Camera.h"

namespace lumaro {

// Marks the camera that draws the track and the notes.
class RhythmGameCamera final : public Component {
 public:
  const Ref<engine::Camera>& Camera() const { return camera; }
  void OnCreated() override { camera = GetComponent<engine::Camera>(); }

 private:
  Ref<engine::Camera> camera;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
