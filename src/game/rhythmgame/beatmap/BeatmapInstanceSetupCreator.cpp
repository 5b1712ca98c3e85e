/*
 * Compares the difficulty of a beatmap and the progress of the player with the onboarding
 * settings, and returns which swipes the next setup replaces.
 */
#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"

#include "game/config/AppConfig.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

BeatmapInstanceSetup BeatmapInstanceSetupCreator::CreateBeatmapInstanceSetup(
    const config::BeatmapTemplate* beatmapTemplate) {
  const config::FtueConfig* ftue = gameConfig->FtueConfig.get();
  if (!ftue || !AppProfile::IsDefaultStartupType()) return {};
  const auto& lockable = ftue->gameplayLockableDifficulties_id;
  const config::SongDifficulty* difficulty = logic::GetDifficulty(beatmapTemplate);
  // An empty list applies to all difficulties. Otherwise a beatmap whose difficulty is unknown or
  // not listed keeps its swipes.
  if (!lockable.empty() && (!difficulty || !std::ranges::count(lockable, difficulty->id))) return {};
  return {.ConvertSwipesToTaps = !requirements->IsRequirementsMet(ftue->gameplayUnlockedSwipesRequirement()),
          .ConvertHoldSwipesToHolds = !requirements->IsRequirementsMet(ftue->gameplayUnlockedHoldSwipesRequirement())};
}

}  // namespace lumaro
