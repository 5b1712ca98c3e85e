#pragma once
#include "game/rhythmgame/look/visualizer/VisualizerActionPool.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"

namespace lumaro {

// What a beatmap can make flash up on a big moment, under the number by which it calls it.
class VisualImpact final : public Component {
 public:
  std::uint32_t beatmapVisualImpactTemplateId = 0;
  Ref<VisualizerActionTrigger> VisualizerTrigger;
  Ref<lumaro::VisualIntensityDefinition> VisualIntensityDefinition;
  Ref<lumaro::VisualIntensityColorSetter> VisualIntensityColorSetter;
  using Authored = Fields<Component, &VisualImpact::beatmapVisualImpactTemplateId, &VisualImpact::VisualizerTrigger,
                          &VisualImpact::VisualIntensityDefinition, &VisualImpact::VisualIntensityColorSetter>;
};

}  // namespace lumaro
