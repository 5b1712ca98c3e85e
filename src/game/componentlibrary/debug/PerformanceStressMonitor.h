#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The place in a scene for a tool that slows the game down on purpose. This platform has no such tool.
class PerformanceStressMonitor final : public Component {
 public:
  static void Setup() {}
  static void Toggle() {}
  using Authored = Fields<Component>;
};

}  // namespace lumaro
