#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Defines how much of the second look is visible at each visual intensity.
class VisualIntensityDefinition : public Component {
 public:
  float PercentageFor(int intensityLevel) const {
    return intensityLevel < intensityLevelForChange ? defaultColorIntensity : colorIntensityAtLevelForChange;
  }

 private:
  float defaultColorIntensity = 0;
  int intensityLevelForChange = 0;
  float colorIntensityAtLevelForChange = 1;

 public:
  using Authored =
      Fields<Component, &VisualIntensityDefinition::defaultColorIntensity,
             &VisualIntensityDefinition::intensityLevelForChange,
             &VisualIntensityDefinition::colorIntensityAtLevelForChange>;
};

}  // namespace lumaro
