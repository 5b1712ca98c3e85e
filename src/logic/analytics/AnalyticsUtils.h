#pragma once
#include "logic/analytics/IVexorAnalytics.h"
#include "model/config/gameplay.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

struct AnalyticsUtils {
  // How many notes were judged how, as the events of a song tell it.
  static void AddInteractionScoresToEvent(
      VexorAnalyticEvent& event, const List<commands::ScoreTypeAndCount>& scoreTypeCounts, int numOfLateOkScoreTypes,
      int numOfTooEarlyCounts, const commands::DeluxeInteractionScoringAnalytics* deluxeScores);
  static int FindCountForScoreType(const List<commands::ScoreTypeAndCount>& scoreTypeCounts, config::ScoreType type);
  static std::string AddSeasonAnalyticsPrefix(model::RewardSource source, std::string_view baseString);
};

}  // namespace lumaro::logic
