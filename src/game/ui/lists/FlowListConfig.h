#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Settings for the momentum of all lists in the app. They come from the template "FlowListConfig". Without it, lists
// scroll like a plain ScrollView.
class FlowListConfig final : public Component {
 public:
  static constexpr const char* ConfigName = "FlowListConfig";
  static FlowListConfig* Load();  // null when the app has no such template

  bool EnableSmoothScrolling = false;
  bool OverrideDeceleration = true;
  float GlobalDeceleration = 0.08f;  // the part of the velocity that is left after one second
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
