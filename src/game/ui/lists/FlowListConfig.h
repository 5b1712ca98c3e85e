#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// How all lists of the app answer a fling. A template of this name holds it; without one they scroll as the engine
// does.
class FlowListConfig final : public Component {
 public:
  static constexpr const char* ConfigName = "FlowListConfig";
  static FlowListConfig* Load();  // none when the app has no such template

  bool EnableSmoothScrolling = false;
  bool OverrideDeceleration = true;
  float GlobalDeceleration = 0.08f;  // share of the velocity that is left after one second
  bool ExtrapolateVelocity = true;
  int NumFramesToExtrapolate = 5;
  float ExtrapolationMultiplier = 0.9f;
  bool EnableTouchEndBoost = true;
  float TouchUpMaxVelocityBoost = 2;

  using Authored =
      Fields<Component, &FlowListConfig::EnableSmoothScrolling, &FlowListConfig::OverrideDeceleration,
             &FlowListConfig::GlobalDeceleration, &FlowListConfig::ExtrapolateVelocity,
             &FlowListConfig::NumFramesToExtrapolate, &FlowListConfig::ExtrapolationMultiplier,
             &FlowListConfig::EnableTouchEndBoost, &FlowListConfig::TouchUpMaxVelocityBoost>;
};

}  // namespace lumaro
