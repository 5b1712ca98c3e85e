#pragma once
#include "engine/input/TouchSource.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Touches on screens that no player makes. Places are pixels from the bottom left.
struct Finger {
  static Vec2 MiddleOf(const SceneObject& target);
  static std::string WhatHinders(const SceneObject& target);  // empty: a touch in its middle reaches it
  static void Touch(TouchPhase phase, Vec2 place, int finger = 0);
};

}  // namespace lumaro
