#pragma once
#include "game/rhythmgame/surroundings/visualizer/VisualizerActionPool.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

// An effect for a highlight of a song. Beatmaps refer to it by a row of the configuration.
class VisualImpact final : public Component {
 public:
  const config::BeatmapVisualImpactTemplate* VisualImpactTemplate(
      const config::GameConfig& gameConfig) const {  // returns null if there is no such row
    for (const config::BeatmapVisualImpactTemplate& row : gameConfig.BeatmapVisualImpacts)
      if (row.idLabel == beatmapVisualImpactTemplateLabel) return &row;
    return nullptr;
  }

  std::string beatmapVisualImpactTemplateLabel;
  Ref<VisualizerActionTrigger> VisualizerTrigger;
  Ref<lumaro::VisualIntensityDefinition> VisualIntensityDefinition;
  Ref<lumaro::VisualIntensityColorSetter> VisualIntensityColorSetter;
  using Authored = Fields<Component, &VisualImpact::beatmapVisualImpactTemplateLabel, &VisualImpact::VisualizerTrigger,
                          &VisualImpact::VisualIntensityDefinition, &VisualImpact::VisualIntensityColorSetter>;
};

}  // namespace lumaro
