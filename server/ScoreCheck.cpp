#include "ScoreCheck.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro::server {

// The game sends a score in whole points, and also as a share of the song's highest score.
void CheckScore(const config::BeatmapScore* score, const config::BeatmapTemplate* song) {
  if (!score || !song) return;
  const int most = logic::GradingSystem::GetAbsoluteMaxScoreForDifficulty(
      *DefaultRoot().GetDb<config::GameConfig>(), logic::GetDifficulty(song));
  const bool isPossible =
      score->absoluteScore >= 0 && score->absoluteScore <= most &&
      std::abs(score->normalizedScore * most - score->absoluteScore) < 1;  // false for NaN
  if (!isPossible)
    throw Refusal(Refusal::BadRequest, Concat("Nobody can score ", score->absoluteScore, " in ", song->idLabel));
}

}  // namespace lumaro::server
