#include "logic/analytics/AnalyticsUtils.h"

namespace lumaro::logic {

int AnalyticsUtils::FindCountForScoreType(
    const List<commands::ScoreTypeAndCount>& scoreTypeCounts, config::ScoreType type) {
  for (auto& entry : scoreTypeCounts)
    if (entry.scoreType == type) return entry.count;
  return 0;
}

void AnalyticsUtils::AddInteractionScoresToEvent(
    VexorAnalyticEvent& event, const List<commands::ScoreTypeAndCount>& scoreTypeCounts, int numOfLateOkScoreTypes,
    int numOfTooEarlyCounts, const commands::DeluxeInteractionScoringAnalytics* deluxeScores) {
  auto count = [&](config::ScoreType type) { return FindCountForScoreType(scoreTypeCounts, type); };
  using enum config::ScoreType;
  int early = count(None) + count(C) + count(B) + count(A) - numOfLateOkScoreTypes - numOfTooEarlyCounts;
  event.Add("notes_early_high", numOfTooEarlyCounts)
      .Add("notes_early", std::max(0, early))
      .Add("notes_late", numOfLateOkScoreTypes);
  event.Add("notes_ok", count(C))
      .Add("notes_great", count(B))
      .Add("notes_perfect", count(A))
      .Add("notes_perfect_plus", count(APLUS));
  if (!deluxeScores) return;
  event.Add("diagonal_swipe_score", deluxeScores->diagonalSwipesScore)
      .Add("diagonal_swipe_possible_score", deluxeScores->diagonalSwipesPossibleScore);
  event.Add("switch_hold_start_score", deluxeScores->switchHoldsStartScore);
  event.Add("switch_hold_possible_start_score", deluxeScores->switchHoldsPossibleStartScore);
  event.Add("switch_hold_intermediate_beats_score", deluxeScores->switchHoldsIntermediateBeatsScore);
  event.Add("switch_hold_possible_intermediate_beats_score", deluxeScores->switchHoldsPossibleIntermediateBeatsScore);
  event.Add("switch_hold_swipe_score", deluxeScores->switchHoldSwipesFlickScore);
  event.Add("switch_hold_swipe_possible_score", deluxeScores->switchHoldSwipesPossibleFlickScore);
}

std::string AnalyticsUtils::AddSeasonAnalyticsPrefix(model::RewardSource source, std::string_view baseString) {
  using enum model::RewardSource;
  const char* prefix =
      source == SeasonChangeReward      ? "SeasonChange-"
      : source == SeasonLevelFreeReward ? "SeasonFree-"
      : source == SeasonLevelPremiumReward
          ? "SeasonPremium-"
          : "";
  return Concat(prefix, baseString);
}

}  // namespace lumaro::logic
