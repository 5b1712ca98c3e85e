/*
 * Turns the raw judgement counts of a play into analytics numbers, prefixes reward names by season
 * source, and builds a sample event with fixed values. AddInteractionScoresToEvent is the path for
 * scores: it gets an AnalyticsScoreCounts from GetAnalyticsScoreCounts, which looks up each
 * judgement with FindCountForScoreType, and then writes the fields as named attributes. The
 * functions keep no state between calls.
 */
#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "model/config/scoring.h"
#include "model/vantorAnalyticsConfig.h"

namespace lumaro::logic {

// The first entry of a type wins and duplicates aren't summed: entries of 5 and 2 for the same
// type give 5. A type that isn't listed counts as 0.
int AnalyticsUtils::FindCountForScoreType(
    const List<commands::ScoreTypeAndCount>& scoreTypeCounts, config::ScoreType type) {
  for (auto& entry : scoreTypeCounts)
    if (entry.scoreType == type) return entry.count;
  return 0;
}

AnalyticsScoreCounts AnalyticsUtils::GetAnalyticsScoreCounts(
    const List<commands::ScoreTypeAndCount>& scoreTypeCounts, int numOfLateOkScoreTypes, int numOfTooEarlyCounts,
    const commands::DeluxeInteractionScoringAnalytics* deluxeScores) {
  auto count = [&](config::ScoreType type) { return FindCountForScoreType(scoreTypeCounts, type); };
  using enum config::ScoreType;
  // APLUS is left out because only the other judgements are split into early and late. With None
  // 1, C 2, B 3 and A 4 this is 10.
  const int inexact = count(None) + count(C) + count(B) + count(A);
  AnalyticsScoreCounts counts;
  counts.NotesTooEarly = numOfTooEarlyCounts;
  // Early notes aren't counted by the caller, so they are what remains: 10 inexact notes with 4
  // late and 1 too early leave 5. If the two given counts add up to more than the total, the
  // result is held at 0. Timing and judgement describe the same notes twice, so adding NotesEarly
  // to NotesOK would count some notes double.
  counts.NotesEarly = std::max(0, inexact - numOfLateOkScoreTypes - numOfTooEarlyCounts);
  counts.NotesLate = numOfLateOkScoreTypes;
  counts.NotesOK = count(C);
  counts.NotesGreat = count(B);
  counts.NotesPerfect = count(A);
  counts.NotesPerfectPlus = count(APLUS);
  // The deluxe fields keep their default of 0 here.
  if (!deluxeScores) return counts;
  counts.DiagonalSwipeScore = deluxeScores->diagonalSwipesScore;
  counts.DiagonalSwipePossibleScore = deluxeScores->diagonalSwipesPossibleScore;
  counts.SwitchHoldStartScore = deluxeScores->switchHoldsStartScore;
  counts.SwitchHoldPossibleStartScore = deluxeScores->switchHoldsPossibleStartScore;
  counts.SwitchHoldIntermediateBeatScore = deluxeScores->switchHoldsIntermediateBeatsScore;
  counts.SwitchHoldPossibleIntermediateBeatScore = deluxeScores->switchHoldsPossibleIntermediateBeatsScore;
  counts.SwitchHoldFlickSwipeScore = deluxeScores->switchHoldSwipesFlickScore;
  counts.SwitchHoldFlickPossibleSwipeScore = deluxeScores->switchHoldSwipesPossibleFlickScore;
  return counts;
}

void AnalyticsUtils::AddInteractionScoresToEvent(
    VexorAnalyticEvent& event, const List<commands::ScoreTypeAndCount>& scoreTypeCounts, int numOfLateOkScoreTypes,
    int numOfTooEarlyCounts, const commands::DeluxeInteractionScoringAnalytics* deluxeScores) {
  const auto counts =
      GetAnalyticsScoreCounts(scoreTypeCounts, numOfLateOkScoreTypes, numOfTooEarlyCounts, deluxeScores);
  event.Add(AnalyticsNames::NotesTooEarly, counts.NotesTooEarly);
  event.Add(AnalyticsNames::NotesEarly, counts.NotesEarly);
  event.Add(AnalyticsNames::NotesLate, counts.NotesLate);
  event.Add(AnalyticsNames::NotesOK, counts.NotesOK);
  event.Add(AnalyticsNames::NotesGreat, counts.NotesGreat);
  event.Add(AnalyticsNames::NotesPerfect, counts.NotesPerfect);
  event.Add(AnalyticsNames::NotesPerfectPlus, counts.NotesPerfectPlus);
  // Without deluxe scores these attributes are left out, not sent as 0, so a reader can tell a
  // play without deluxe data from one that scored nothing.
  if (!deluxeScores) return;
  event.Add(AnalyticsNames::DiagonalSwipeScore, counts.DiagonalSwipeScore);
  event.Add(AnalyticsNames::DiagonalSwipePossibleScore, counts.DiagonalSwipePossibleScore);
  event.Add(AnalyticsNames::SwitchHoldStartScore, counts.SwitchHoldStartScore);
  event.Add(AnalyticsNames::SwitchHoldPossibleStartScore, counts.SwitchHoldPossibleStartScore);
  event.Add(AnalyticsNames::SwitchHoldIntermediateBeatsScore, counts.SwitchHoldIntermediateBeatScore);
  event.Add(AnalyticsNames::SwitchHoldPossibleIntermediateBeatsScore, counts.SwitchHoldPossibleIntermediateBeatScore);
  // The attribute name lacks the "Flick" of the field name, here and in the next line.
  event.Add(AnalyticsNames::SwitchHoldSwipeScore, counts.SwitchHoldFlickSwipeScore);
  event.Add(AnalyticsNames::SwitchHoldSwipePossibleScore, counts.SwitchHoldFlickPossibleSwipeScore);
}

std::string AnalyticsUtils::AddSeasonAnalyticsPrefix(model::RewardSource source, std::string_view baseString) {
  using enum model::RewardSource;
  // Any other source gets an empty prefix, so baseString comes back as it was.
  const char* prefix =
      source == SeasonChangeReward      ? AnalyticsNames::season_change_rewardsource_prefix
      : source == SeasonLevelFreeReward ? AnalyticsNames::season_free_rewardsource_prefix
      : source == SeasonLevelPremiumReward
          ? AnalyticsNames::season_premium_rewardsource_prefix
          : "";
  return Concat(prefix, baseString);
}

// Creates nested elements with these ids.
static Ptr<vantorAnalyticsConfig::TestEventSubElementTO> CreateTestChain(
    DrovikRoot& root, std::vector<const char*> ids) {
  Ptr<vantorAnalyticsConfig::TestEventSubElementTO> chain;
  // Goes from the innermost id outwards, because a parent needs its finished child. For ids X and
  // Y, Y is made first with a null child, then X with Y as its child, and X is returned. An empty
  // list returns null.
  for (auto id = ids.rbegin(); id != ids.rend(); ++id) {
    auto parent = New<vantorAnalyticsConfig::TestEventSubElementTO>(root);
    parent->id = *id;
    parent->child = chain;
    chain = parent;
  }
  return chain;
}

Ptr<vantorAnalyticsConfig::TestEventAttributesTO> AnalyticsUtils::CreateTestEventAttributes(
    DrovikRoot& root, bool fromServer) {
  auto test = New<vantorAnalyticsConfig::TestEventAttributesTO>(root);
  test->fromServer = fromServer;
  test->fromClient = !fromServer;
  test->filledDouble = 12.345;
  test->filledFloat = 56.789f;
  // This is 1428 days, 21 hours, 33 minutes and 9 seconds, so the value has a part in each unit.
  test->set_filledDuration(TimeSpan::FromSeconds(123'456'789));
  test->filledEnum = vantorAnalyticsConfig::TestEventEnum::ValueA;
  test->filledInt = -234567;
  test->filledUInt = 9876543;
  // The factor is a double because 1,234,567 hours are 4,444,441,200 seconds, more than a 32-bit
  // int can hold.
  test->set_filledTime(DateTime() + TimeSpan::FromSeconds(1'234'567.0 * 3600));
  test->filledIntArray = {1, 2, 3, 4, 5, 6, 0};
  test->filledObject =
      CreateTestChain(root, {"Filled Object 1", "Filled Object 1 Child 1", "Filled Object 1 Child 1 Child"});
  test->filledObjectArray.Add(
      CreateTestChain(root, {"Array Object 1", "Array Object 1 Child 1", "Array Object 1 Child 1 Child"}));
  // A single id gives an object without a child, so the array holds both a nested and a flat
  // element.
  test->filledObjectArray.Add(CreateTestChain(root, {"Array Object 2"}));
  return test;
}

}  // namespace lumaro::logic
