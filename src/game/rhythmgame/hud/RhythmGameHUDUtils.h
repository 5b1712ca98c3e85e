#pragma once
#include "engine/EngineClasses.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

// Calculates the position of the circle with the score, and returns the names of a song's stages. Fractions are
// relative to the screen's height, from the bottom. Devices with a notch use a lower position.
struct RhythmGameHUDUtils {
  static float AdjustScreenYPositionBasedOnSafeRegions(float screenFraction);
  static float GetCircleCenterYScreenHeightFraction(const config::GameConfig& gameConfig);
  // Moves the object to the circle.
  static void SetupCentralHUDArea(SceneObject* objectToMove, const config::GameConfig& gameConfig);
  static void PositionFromFractionOfScreen(
      const Camera& camera, Transform& toMove, float fractionX, float fractionY, float distanceFromCamera);
  static void PositionToCircleCenter(const Camera& camera, Transform& toMove, const config::GameConfig& gameConfig);

  // These functions return null if the configuration has no name. The last stages of a song have their own names.
  using Translation = sharedlang::Translation;
  // the name of the stage that the player is playing
  static const Translation* GetCheckpointNameLoc(
      int checkpointIndex, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig);
  // the text for a completed stage
  static const Translation* GetCheckpointTitleLoc(
      int stage, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig);
  static const Translation* GetCheckpointSongResultNameLoc(
      int checkpointIndex, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig);
};

}  // namespace lumaro
