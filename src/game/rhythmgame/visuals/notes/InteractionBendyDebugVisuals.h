#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// For developers, under a note: where a finger hits it, and within that where it earns the grades A and B.
// The device setting DebugSettings_ShowInteractionTapArea shows it.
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
  Ref<RhythmGameSpriteElement> gradeATapAreaSpriteElement, gradeBTapAreaSpriteElement;  // may be missing

 public:
  using Authored =
      Fields<Component, &InteractionBendyDebugVisuals::tapAreaSpriteElement,
             &InteractionBendyDebugVisuals::gradeATapAreaSpriteElement,
             &InteractionBendyDebugVisuals::gradeBTapAreaSpriteElement>;
};

}  // namespace lumaro
