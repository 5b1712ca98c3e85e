#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

// Returns the milestones of stars and streaks for the difficulty of a beatmap.
class GameScoringUtils final : public Object {
 public:
  using StreakMilestones = List<config::ScoringStreakMilestone>;
  // Uses the first entry if there is none for this difficulty. Returns null without entries or without a beatmap.
  const StreakMilestones* GetStreakDataForBeatmapDifficulty(const config::BeatmapTemplate* beatmap) const;
  const StreakMilestones* GetStreakDataForCurrentBeatmapDifficulty() const;

  const List<config::ScoringStarMilestone>* GetStarMilestonesForCurrentBeatmapDifficulty() const;

  // Returns the points for all stars of the beatmap.
  int CalculateAbsoluteMaxScoreForStages(const config::BeatmapTemplate* beatmap) const;
  int CalculateAbsoluteMaxScoreForStages() const;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<BeatmapInstance> beatmapInstance;
};

}  // namespace lumaro
