#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// How much of its other look something has, by how much is going on on the screen.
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
