#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "model/config/gameplay.h"

namespace lumaro {

// The milestones of stars and streaks for a beatmap's difficulty.
class GameScoringUtils final : public Object {
 public:
  using StreakMilestones = List<config::ScoringStreakMilestone>;
  // A difficulty without a row of its own uses the first. None without any, or without a beatmap.
  const StreakMilestones* GetStreakDataForBeatmapDifficulty(const config::BeatmapTemplate* beatmap) const;
  const StreakMilestones* GetStreakDataForCurrentBeatmapDifficulty() const;

  const List<config::ScoringStarMilestone>* GetStarMilestonesForCurrentBeatmapDifficulty() const;

  // What all stars of the beatmap are worth together.
  int CalculateAbsoluteMaxScoreForStages(const config::BeatmapTemplate* beatmap) const;
  int CalculateAbsoluteMaxScoreForStages() const;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<BeatmapInstance> beatmapInstance;
};

}  // namespace lumaro
