#pragma once
#include "logic/analytics/IVexorAnalytics.h"
#include "model/vantor.commands/song.h"
#include "model/vantor.model.h"
#include "model/vantorAnalyticsConfig.fwd.h"

namespace lumaro::logic {

// Counts the notes of one play by their judgement, and the points of its deluxe notes.
struct AnalyticsScoreCounts {
  int NotesTooEarly = 0, NotesEarly = 0, NotesLate = 0;
  int NotesOK = 0, NotesGreat = 0, NotesPerfect = 0, NotesPerfectPlus = 0;
  int DiagonalSwipeScore = 0, DiagonalSwipePossibleScore = 0;
  int SwitchHoldStartScore = 0, SwitchHoldPossibleStartScore = 0;
  int SwitchHoldIntermediateBeatScore = 0, SwitchHoldPossibleIntermediateBeatScore = 0;
  int SwitchHoldFlickSwipeScore = 0, SwitchHoldFlickPossibleSwipeScore = 0;
};

// Adds attributes that several analytics events share.
struct AnalyticsUtils {
  static AnalyticsScoreCounts GetAnalyticsScoreCounts(
      const List<commands::ScoreTypeAndCount>& scoreTypeCounts, int numOfLateOkScoreTypes, int numOfTooEarlyCounts,
      const commands::DeluxeInteractionScoringAnalytics* deluxeScores);
  static void AddInteractionScoresToEvent(
      VexorAnalyticEvent& event, const List<commands::ScoreTypeAndCount>& scoreTypeCounts, int numOfLateOkScoreTypes,
      int numOfTooEarlyCounts, const commands::DeluxeInteractionScoringAnalytics* deluxeScores);
  static int FindCountForScoreType(const List<commands::ScoreTypeAndCount>& scoreTypeCounts, config::ScoreType type);
  static std::string AddSeasonAnalyticsPrefix(model::RewardSource source, std::string_view baseString);
  // Creates one value of every attribute type. The analytics service uses them to check its own decoding.
  static Ptr<vantorAnalyticsConfig::TestEventAttributesTO> CreateTestEventAttributes(DrovikRoot& root, bool fromServer);
};

}  // namespace lumaro::logic
