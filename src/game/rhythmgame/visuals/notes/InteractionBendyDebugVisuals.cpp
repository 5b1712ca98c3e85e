#include "game/rhythmgame/visuals/notes/InteractionBendyDebugVisuals.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/scoring.h"

namespace lumaro {

static float LengthOf(double seconds, const Interaction& note) {
  return static_cast<float>(seconds) * note.Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
}

// The areas for the grades are wider than the lane, so that they are visible beside the tile.
void InteractionBendyDebugVisuals::SetupFor(const Interaction& note) {
  SetupTapArea(note);
  SetupGradeArea(gradeATapAreaSpriteElement, note, ScoreType::A, /*lanes=*/1.1f);
  SetupGradeArea(gradeBTapAreaSpriteElement, note, ScoreType::B, /*lanes=*/1.2f);
}

void InteractionBendyDebugVisuals::SetupTapArea(const Interaction& note) {
  const double start =
      gameInteractionData->EnableTapBelowFix() ? note.LenientHitZoneStartTime() : note.UnmodifiedHitZoneStartTime();
  const double end = note.HitZoneEndTime();
  tapAreaSpriteElement->Initialise(trackSplineData->PixelsPerUnit());
  tapAreaSpriteElement->Create(trackSplineBeatmapData->LaneWidth, LengthOf(end - start, note));
  tapAreaSpriteElement->Placement()->SetLocalPosition(
      {0, 0, LengthOf((start + end) / 2 - note.Info().StartExecuteTime, note)});
}

void InteractionBendyDebugVisuals::SetupGradeArea(
    const Ref<RhythmGameSpriteElement>& area, const Interaction& note, ScoreType grade, float lanes) {
  if (!area) return;
  const float share = ScoringData::GetMaximumFractionOfTargetAreaForDefaultScoreType(grade, *gameConfig) *
                      beatmapInstance->GetTargetOffsetMultiplier(grade, note.Info().StarIndex);
  area->Initialise(trackSplineData->PixelsPerUnit());
  area->Create(trackSplineBeatmapData->LaneWidth * lanes, LengthOf(2 * note.Info().HalfTimeForScoring * share, note));
}

}  // namespace lumaro
