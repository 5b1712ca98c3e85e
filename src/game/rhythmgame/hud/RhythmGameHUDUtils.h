#pragma once
#include "engine/EngineClasses.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

// Where the circle with score and streak stands, and what the stages of a song are called. Fractions are of the
// screen's height, from the bottom; all of them move down for what a notch takes at the top.
struct RhythmGameHUDUtils {
  static float AdjustScreenYPositionBasedOnSafeRegions(float screenFraction);
  static float GetCircleCenterYScreenHeightFraction(const config::GameConfig& gameConfig);
  static void SetupCentralHUDArea(SceneObject* objectToMove, const config::GameConfig& gameConfig);  // onto the circle
  static void PositionFromFractionOfScreen(
      const Camera& camera, Transform& toMove, float fractionX, float fractionY, float distanceFromCamera);
  static void PositionToCircleCenter(const Camera& camera, Transform& toMove, const config::GameConfig& gameConfig);

  // The last stages have names of their own. None where nothing is configured.
  using Translation = sharedlang::Translation;
  // on the way to it
  static const Translation* GetCheckpointNameLoc(
      int checkpointIndex, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig);
  // when it is reached
  static const Translation* GetCheckpointTitleLoc(
      int stage, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig);
  static const Translation* GetCheckpointSongResultNameLoc(
      int checkpointIndex, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig);
};

}  // namespace lumaro
