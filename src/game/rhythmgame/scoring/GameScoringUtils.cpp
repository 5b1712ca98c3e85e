#include "game/rhythmgame/scoring/GameScoringUtils.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

namespace {
template <class Row>
const Row* ForDifficulty(const List<Row>& rows, const config::SongDifficulty* difficulty) {
  for (const Row& row : rows)
    if (difficulty && row.Difficulty_id == difficulty->id) return &row;
  return nullptr;
}
}  // namespace

const GameScoringUtils::StreakMilestones* GameScoringUtils::GetStreakDataForBeatmapDifficulty(
    const config::BeatmapTemplate* beatmap) const {
  const auto& all = gameConfig->TopOfFunnelConfig->StreakMilestones;
  if (!beatmap || all.empty()) return nullptr;
  const auto* mine = ForDifficulty(all, logic::GetDifficulty(beatmap));
  return &(mine ? *mine : all[0]).ScoringStreakMilestones;
}

const GameScoringUtils::StreakMilestones* GameScoringUtils::GetStreakDataForCurrentBeatmapDifficulty() const {
  return GetStreakDataForBeatmapDifficulty(beatmapInstance->BeatmapTemplate().get());
}

const List<config::ScoringStarMilestone>* GameScoringUtils::GetStarMilestonesForCurrentBeatmapDifficulty() const {
  return logic::GetStarMilestonesForDifficulty(beatmapInstance->BeatmapTemplate().get(), *gameConfig);
}

int GameScoringUtils::CalculateAbsoluteMaxScoreForStages(const config::BeatmapTemplate* beatmap) const {
  const auto* milestones = ForDifficulty(gameConfig->TopOfFunnelConfig->StarMilestones, logic::GetDifficulty(beatmap));
  if (!milestones) return 0;
  const auto* chart = beatmap->BeatmapVariantReference()->InteractionsReference();
  std::size_t stars = chart ? std::min(chart->Stars.size(), milestones->ScoringStarMilestones.size()) : 0;
  int total = 0;
  for (std::size_t star = 0; star < stars; ++star)
    total += static_cast<int>(milestones->ScoringStarMilestones[star].Score);
  return total;
}

int GameScoringUtils::CalculateAbsoluteMaxScoreForStages() const {
  return CalculateAbsoluteMaxScoreForStages(beatmapInstance->BeatmapTemplate().get());
}

}  // namespace lumaro
