#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// For developers: shows the area in which a touch hits the note, and the areas for the grades A and B. The device
// setting DebugSettings_ShowInteractionTapArea enables it.
class InteractionBendyDebugVisuals final : public Component {
 public:
  void SetupFor(const Interaction& note);

 private:
  void SetupTapArea(const Interaction& note);
  void SetupGradeArea(const Ref<RhythmGameSpriteElement>& area, const Interaction& note, ScoreType grade, float lanes);

  Inject<config::GameConfig> gameConfig;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<GameInteractionData> gameInteractionData;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Ref<RhythmGameSpriteElement> tapAreaSpriteElement;
  Ref<RhythmGameSpriteElement> gradeATapAreaSpriteElement, gradeBTapAreaSpriteElement;  // can be null

 public:
  using Authored =
      Fields<Component, &InteractionBendyDebugVisuals::tapAreaSpriteElement,
             &InteractionBendyDebugVisuals::gradeATapAreaSpriteElement,
             &InteractionBendyDebugVisuals::gradeBTapAreaSpriteElement>;
};

}  // namespace lumaro
