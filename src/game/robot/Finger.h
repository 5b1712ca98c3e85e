#pragma once
#include "engine/input/TouchSource.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Simulated touches. Positions are in pixels from the bottom left.
struct Finger {
  static Vec2 MiddleOf(const SceneObject& target);
  // Returns what blocks a touch on the middle of the target; empty: nothing does.
  static std::string WhatHinders(const SceneObject& target);
  static void Touch(TouchPhase phase, Vec2 place, int finger = 0);
};

}  // namespace lumaro
