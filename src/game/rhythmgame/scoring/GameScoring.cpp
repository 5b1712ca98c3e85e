#include "game/rhythmgame/scoring/GameScoring.h"

#include "core/text/Decimals.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/notes/HoldInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "game/rhythmgame/scoring/ScoringData.h"
#include "logic/features/FeatureFlags.h"
#include "logic/song/GradingSystem.h"
#include "model/config/game.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

namespace {
constexpr ScoreType kScoreTypes[] = {
    ScoreType::None, ScoreType::Miss, ScoreType::A, ScoreType::B, ScoreType::C, ScoreType::APLUS};
constexpr GameInteractionType kInteractionTypes[] = {
    GameInteractionType::Tap,       GameInteractionType::Hold,       GameInteractionType::Flick,
    GameInteractionType::HoldFlick, GameInteractionType::SwitchHold, GameInteractionType::SwitchHoldFlick};

int RoundHalfToEven(float value) { return static_cast<int>(std::nearbyint(value)); }
}  // namespace

template <class... Parts>
void GameScoring::LogVerbose(const Parts&... parts) const {
  if (deviceSettings->DebugSettings_VerboseScoreLogging.Value()) Logger::LogCh("Scoring", parts...);
}

// ---- Judgement

GameScoring::Offset GameScoring::OffsetOf(const Interaction& note, Moment moment, double time) {
  const InteractionInfo& info = note.Info();
  float seconds = static_cast<float>(time - (moment == Moment::Start ? info.StartExecuteTime : info.EndExecuteTime));
  return {seconds, static_cast<float>(seconds / info.HalfTimeForScoring)};
}

// Returns the score type with the smallest time window that contains the touch. Outside all windows, it returns the one
// with the largest window.
ScoreType GameScoring::GetScoreTypeForPerfectOffset(float fraction) const {
  for (const ScoreTypeData& row : scoringData->ScoreTypeDataItems()) {
    const auto multiplier = beatmapInstance->GetTargetOffsetMultiplier(row.ScoreType, stageCount);
    const auto window = multiplier * row.DefaultMaximumFractionOfTargetArea;
    if (std::abs(fraction) <= window) return row.ScoreType;
  }
  return scoringData->ScoreTypeDataItems().back().ScoreType;
}

ScoreType GameScoring::GetScoreTypeForFlickPerfectOffset(float fraction) const {
  for (const ScoreTypeData& row : scoringData->ScoreTypeDataItems())
    if (std::abs(fraction) <= row.FlickMaximumFractionOfTargetArea) return row.ScoreType;
  return scoringData->ScoreTypeDataItems().back().ScoreType;
}

template <class GivePoints>
ScoreInteractionResult GameScoring::Judge(
    std::string_view name, Interaction& note, Moment moment, double time, Offset offset, ScoreType scoreType,
    std::optional<GameInteractionType> counted, GivePoints givePoints) {
  RecordScoreType(scoreType, offset.seconds);
  if (counted) RecordInteractionType(*counted, scoreType, offset.seconds);  // uses the multiplier from before this note
  LogVerbose(name, Decimals(offset.seconds, 2), "offsetFromPerfectPercent:", Decimals(offset.fraction, 2),
             "scoreType:", static_cast<int>(scoreType));

  ReduceStreakResult reduced = CheckForStreakCancel(scoreType, time);
  // If a note is played again after a rewind, it uses its old multiplier and does not increase the streak again.
  std::optional<float>& earlier = MultiplierOf(note, moment);
  bool again = earlier && featureFlags->StreakFailExploitFixEnabled();
  float multiplier = again ? *earlier : scoringStreak.StreakMultiplier();
  const ScoreTypeData& row = RowOf(scoreType);
  givePoints(RoundHalfToEven(multiplier * static_cast<float>(row.Score)), row);

  UpdateStreakResult updated{
      .StreakDataBefore = scoringStreak.CurrentScoringStreakData(),
      .StreakDataAfter = scoringStreak.CurrentScoringStreakData()};
  if (!again) {
    updated = UpdateStreak(scoreType);
    earlier = multiplier;
  }
  UpdateScoreForInteraction(note);
  return Result(&note, scoreType, offset.seconds, std::move(updated), std::move(reduced));
}

ScoreInteractionResult GameScoring::ScoreTap(TapInteraction& tap, double timeOfComplete) {
  Offset offset = OffsetOf(tap, Moment::Start, timeOfComplete);
  ScoreType type = GetScoreTypeForPerfectOffset(offset.fraction);
  return Judge("ScoreTap, timeFromPerfect:", tap, Moment::Start, timeOfComplete, offset, type, GameInteractionType::Tap,
               [&](int points, const ScoreTypeData&) {
                 tap.SetTapScore(points, type);
                 tap.SnapStartToPerfect = scoringData->SnapsToPerfect(type);
               });
}

ScoreInteractionResult GameScoring::ScoreFlickComplete(FlickInteraction& flick, double timeOfComplete) {
  Offset offset = OffsetOf(flick, Moment::Start, timeOfComplete);
  ScoreType type = GetScoreTypeForFlickPerfectOffset(offset.fraction);
  return Judge("ScoreFlickComplete, timeFromPerfect:", flick, Moment::Start, timeOfComplete, offset, type,
               GameInteractionType::Flick, [&](int points, const ScoreTypeData& row) {
                 flick.SetFlickScore(points, type, row.Score);
                 flick.SnapStartToPerfect = scoringData->SnapsToPerfect(GetScoreTypeForPerfectOffset(offset.fraction));
               });
}

ScoreInteractionResult GameScoring::ScoreHoldStart(HoldInteraction& hold, double timeOfStart) {
  Offset offset = OffsetOf(hold, Moment::Start, timeOfStart);
  ScoreType type = GetScoreTypeForPerfectOffset(offset.fraction);
  return Judge("ScoreHoldStart, timeFromPerfect:", hold, Moment::Start, timeOfStart, offset, type, {},
               [&](int points, const ScoreTypeData&) {
                 hold.SetHoldStartScore(points, type);
                 hold.SnapStartToPerfect = scoringData->SnapsToPerfect(type);
               });
}

ScoreInteractionResult GameScoring::ScoreHoldFlickStart(HoldFlickInteraction& holdFlick, double timeOfStart) {
  Offset offset = OffsetOf(holdFlick, Moment::Start, timeOfStart);
  ScoreType type = GetScoreTypeForPerfectOffset(offset.fraction);
  return Judge("ScoreHoldFlickStart, timeFromPerfect:", holdFlick, Moment::Start, timeOfStart, offset, type, {},
               [&](int points, const ScoreTypeData&) {
                 holdFlick.SetHoldFlickStartScore(points, type);
                 holdFlick.SnapStartToPerfect = scoringData->SnapsToPerfect(type);
               });
}

ScoreInteractionResult GameScoring::ScoreHoldFlickFlickComplete(
    HoldFlickInteraction& holdFlick, double timeOfComplete) {
  Offset offset = OffsetOf(holdFlick, Moment::End, timeOfComplete);
  return Judge("ScoreHoldFlickFlickComplete, timeFromPerfect:", holdFlick, Moment::End, timeOfComplete, offset,
               GetScoreTypeForPerfectOffset(offset.fraction), GameInteractionType::HoldFlick,
               [&](int points, const ScoreTypeData&) { holdFlick.SetHoldFlickFlickScore(points); });
}

ScoreInteractionResult GameScoring::ScoreSwitchHoldStart(
    SwitchHoldInteraction& hold, double timeOfStart, ScoreType scoreType) {
  return Judge("ScoreHoldStart, timeFromPerfect:", hold, Moment::Start, timeOfStart,
               OffsetOf(hold, Moment::Start, timeOfStart), scoreType, {}, [&](int points, const ScoreTypeData& row) {
                 hold.SetHoldStartScore(points, scoreType, row.Score);
                 hold.SnapStartToPerfect = scoringData->SnapsToPerfect(scoreType);
               });
}

ScoreInteractionResult GameScoring::ScoreSwitchHoldFlickStart(
    SwitchHoldFlickInteraction& hold, double timeOfStart, ScoreType scoreType) {
  return Judge("ScoreHoldStart, timeFromPerfect:", hold, Moment::Start, timeOfStart,
               OffsetOf(hold, Moment::Start, timeOfStart), scoreType, {}, [&](int points, const ScoreTypeData& row) {
                 hold.SetSwitchHoldFlickStartScore(points, scoreType, row.Score);
                 hold.SnapStartToPerfect = scoringData->SnapsToPerfect(scoreType);
               });
}

ScoreInteractionResult GameScoring::ScoreSwitchHoldFlickFlickComplete(
    SwitchHoldFlickInteraction& hold, double timeOfComplete) {
  Offset offset = OffsetOf(hold, Moment::End, timeOfComplete);
  return Judge("ScoreHoldFlickFlickComplete, timeFromPerfect:", hold, Moment::End, timeOfComplete, offset,
               GetScoreTypeForPerfectOffset(offset.fraction), GameInteractionType::HoldFlick,
               [&](int points, const ScoreTypeData& row) { hold.SetSwitchHoldFlickFlickScore(points, row.Score); });
}

// ---- The end and the beats of held notes

ScoreInteractionResult GameScoring::JudgeEnd(Interaction& note, double time, GameInteractionType counted) {
  float timeFromPerfect = OffsetOf(note, Moment::End, time).seconds;
  RecordInteractionType(counted, ScoreType::None, timeFromPerfect);
  const StreakColorData& now = scoringStreak.CurrentScoringStreakData();
  return Result(&note, ScoreType::None, timeFromPerfect, {.StreakDataBefore = now, .StreakDataAfter = now},
                {.StreakDataBefore = now, .StreakDataAfter = now});
}

ScoreInteractionResult GameScoring::ScoreHoldEndComplete(HoldInteraction& hold, double timeOfComplete) {
  return JudgeEnd(hold, timeOfComplete, GameInteractionType::Hold);
}
ScoreInteractionResult GameScoring::ScoreSwitchHoldEndComplete(SwitchHoldInteraction& hold, double timeOfComplete) {
  return JudgeEnd(hold, timeOfComplete, GameInteractionType::SwitchHold);
}

void GameScoring::ScoreHoldIntermediateBeat(HoldInteraction& hold, int intermediateBeatIndex) {
  hold.SetIntermediateBeatScore(intermediateBeatIndex, gameConfig->TopOfFunnelConfig->ScoreForHoldIntermediateBeat);
  LogVerbose("ScoreHoldIntermediateBeat, intermediateBeatIndex:", intermediateBeatIndex);
  UpdateScoreForInteraction(hold);
}

void GameScoring::ScoreHoldFlickIntermediateBeat(HoldFlickInteraction& holdFlick, int intermediateBeatIndex) {
  holdFlick.SetIntermediateBeatScore(
      intermediateBeatIndex, gameConfig->TopOfFunnelConfig->ScoreForHoldIntermediateBeat);
  LogVerbose("ScoreHoldFlickIntermediateBeat, intermediateBeatIndex:", intermediateBeatIndex);
  UpdateScoreForInteraction(holdFlick);
}

void GameScoring::ScoreSwitchHoldIntermediateBeat(
    SwitchHoldInteraction& hold, int intermediateBeatIndex, ScoreType scoreType) {
  hold.SetIntermediateBeatScore(intermediateBeatIndex, RowOf(scoreType).IntermediateBeatScore, scoreType);
  LogVerbose("ScoreHoldIntermediateBeat, intermediateBeatIndex:", intermediateBeatIndex);
  UpdateScoreForInteraction(hold);
}

void GameScoring::ScoreSwitchHoldFlickIntermediateBeat(
    SwitchHoldFlickInteraction& hold, int intermediateBeatIndex, ScoreType scoreType) {
  hold.SetIntermediateBeatScore(intermediateBeatIndex, RowOf(scoreType).IntermediateBeatScore, scoreType);
  LogVerbose("ScoreHoldIntermediateBeat, intermediateBeatIndex:", intermediateBeatIndex);
  UpdateScoreForInteraction(hold);
}

// ---- Misses and stars

ScoreInteractionResult GameScoring::InteractionMissed(Interaction& note, double timeOfComplete) {
  float timeFromPerfect = OffsetOf(note, Moment::Start, timeOfComplete).seconds;
  RecordScoreType(ScoreType::Miss, timeFromPerfect);
  // Misses of all kinds are counted as taps.
  RecordInteractionType(GameInteractionType::Tap, ScoreType::Miss, timeFromPerfect);
  LogVerbose("InteractionMissed, timeFromPerfect:", Decimals(timeFromPerfect, 2),
             "scoreType:", static_cast<int>(ScoreType::Miss));
  ReduceStreakResult reduced = CheckForStreakCancel(ScoreType::Miss, timeOfComplete);
  std::optional<float>& earlier = MultiplierOf(note, Moment::Start);
  const StreakColorData& now = scoringStreak.CurrentScoringStreakData();
  UpdateStreakResult updated{.StreakDataBefore = now, .StreakDataAfter = now};
  if (!earlier || !featureFlags->StreakFailExploitFixEnabled()) {
    updated = UpdateStreak(ScoreType::Miss);
    earlier = scoringStreak.StreakMultiplier();
  }
  UpdateScoreForInteraction(note);
  return Result(&note, ScoreType::Miss, timeFromPerfect, std::move(updated), std::move(reduced));
}

ScoreInteractionResult GameScoring::IncorrectLaneHit(double songTime) {
  ReduceStreakResult reduced = CheckForStreakCancel(ScoreType::Miss, songTime);
  return Result(nullptr, ScoreType::Miss, 0, UpdateStreak(ScoreType::Miss), std::move(reduced));
}

void GameScoring::StarCollected(int starIndex) {
  if (starIndex < stageCount) return;  // the star was already collected before a pause
  stageCount = starIndex + 1;
  if (const auto* star = beatmapInstance->StarMilestoneDataForStarIndex(starIndex))
    AddStageScore(static_cast<int>(star->ScoringStarMilestone->Score));
}

void GameScoring::AddStageScore(int scoreToAdd) { stageScore += scoreToAdd; }

// ---- Streaks

UpdateStreakResult GameScoring::UpdateStreak(ScoreType scoreType) {
  UpdateStreakResult result;
  result.StreakDataBefore = scoringStreak.CurrentScoringStreakData();
  unblemishedStreak.UpdateStreakForScoreType(scoreType);
  result.NewStreakMultiplierMilestoneHit = scoringStreak.UpdateStreakForScoreType(scoreType);
  result.NewStreakCounterReached = scoringStreak.UpdateForStreakCounter(scoreType);
  result.StreakDataAfter = scoringStreak.CurrentScoringStreakData();
  return result;
}

ReduceStreakResult GameScoring::CheckForStreakCancel(ScoreType scoreType, double songTime) {
  if (scoringStreak.CanReduceStreak(scoreType, songTime)) return ReduceStreak(songTime);
  return {0, /*StreakMilestoneReduced=*/false, scoringStreak.CurrentScoringStreakData(),
          scoringStreak.CurrentScoringStreakData()};
}

ReduceStreakResult GameScoring::ReduceStreak(double songTime) {
  ReduceStreakResult result{
      scoringStreak.StreakForMultipliers(),
      /*StreakMilestoneReduced=*/true,
      scoringStreak.CurrentScoringStreakData(),
      {}};
  scoringStreak.ReduceStreak(songTime);
  unblemishedStreak.ResetStreak();
  result.StreakDataAfter = scoringStreak.CurrentScoringStreakData();
  return result;
}

// ---- Totals

void GameScoring::OnInjected() {
  for (ScoreType type : kScoreTypes) scoreTypeCounts[type] = 0;
  for (GameInteractionType type : kInteractionTypes) interactionTypeCounts[type].ScoreTypeAndCounts = scoreTypeCounts;
}

void GameScoring::Initialise() {
  scoringStreak.Initialise();
  unblemishedStreak.Initialise();
  absoluteMaxScoreForStages = gameScoringUtils->CalculateAbsoluteMaxScoreForStages();
}

void GameScoring::InteractionsChanged(const std::vector<Ref<Interaction>>& interactions) {
  scoreDataForInteractions.clear();
  // allocates the entries now, so that this does not happen during the song
  for (const Ref<Interaction>& note : interactions) scoreDataForInteractions[note.get()];
}

void GameScoring::ResetScore() {
  for (StreakTracker* tracker : {&scoringStreak, &unblemishedStreak}) {
    tracker->ResetStreak();
    tracker->ResetMaxima();
  }
  stageCount = stageScore = interactionScore = 0;
  numOfLateScores = numOfTooEarlyScores = NumOfMissTaps = 0;
  for (auto& [note, data] : scoreDataForInteractions) data = {};
  for (auto& [type, count] : scoreTypeCounts) count = 0;
  for (auto& [kind, tracked] : interactionTypeCounts) {
    tracked.CountForMultiplier = {};
    tracked.ConsideredLateCount = 0;
    for (auto& [type, count] : tracked.ScoreTypeAndCounts) count = 0;
  }
}

void GameScoring::RecordScoreType(ScoreType scoreType, float timeFromPerfect) {
  ++scoreTypeCounts[scoreType];
  if (ScoreTypeConsideredLate(scoreType, timeFromPerfect)) ++numOfLateScores;
  else if (timeFromPerfect < 0 && timeFromPerfect < -gameConfig->TopOfFunnelConfig->timingsSecsForTooEarly)
    ++numOfTooEarlyScores;
  eventBus->Fire(ScoreRecordedEvent{scoreType, timeFromPerfect});
}

void GameScoring::RecordInteractionType(GameInteractionType type, ScoreType scoreType, float timeFromPerfect) {
  TrackedInteractionData& tracked = interactionTypeCounts[type];
  int multiplier =
      std::clamp(RoundHalfToEven(scoringStreak.StreakMultiplier()), 0, TrackedInteractionData::MaxStreakMultiplier - 1);
  ++tracked.CountForMultiplier[multiplier];
  if (ScoreTypeConsideredLate(scoreType, timeFromPerfect)) ++tracked.ConsideredLateCount;
  ++tracked.ScoreTypeAndCounts[scoreType];
}

void GameScoring::UpdateScoreForInteraction(const Interaction& note) {
  InteractionScoringData& added = scoreDataForInteractions[&note];
  const int delta = note.Score() - added.Score;
  added.Score = note.Score();
  interactionScore += delta;
  if (!gradingSystem) return;
  gradingSystem->debug_lastInteractionScoreAdded = delta;
  gradingSystem->debug_lastInteractionScoreValue = note.Score();
}

std::optional<float>& GameScoring::MultiplierOf(const Interaction& note, Moment moment) {
  InteractionScoringData& data = scoreDataForInteractions[&note];
  return moment == Moment::Start ? data.StartMultiplier : data.EndMultiplier;
}

float GameScoring::GetStartStreakMultiplierForInteraction(const Interaction& note) const {
  auto found = scoreDataForInteractions.find(&note);
  bool again = found != scoreDataForInteractions.end() && found->second.StartMultiplier &&
               featureFlags->StreakFailExploitFixEnabled();
  return again ? *found->second.StartMultiplier : scoringStreak.StreakMultiplier();
}

// Uses the data for C if a type is not configured. Only switch holds can report such a type.
const ScoreTypeData& GameScoring::RowOf(ScoreType scoreType) const {
  const auto& rows = scoringData->ScoreTypeDataByScoreType();
  const ScoreTypeData* row = rows.Find(scoreType);
  return row ? *row : rows.at(ScoreType::C);
}

bool GameScoring::ScoreTypeConsideredLate(ScoreType scoreType, float timeFromPerfect) {
  return timeFromPerfect > 0 && scoreType != ScoreType::APLUS;
}

ScoreInteractionResult GameScoring::Result(Interaction* note, ScoreType scoreType, float timeFromPerfect,
                                           UpdateStreakResult updated, ReduceStreakResult reduced) const {
  return {
      note,
      scoreType,
      timeFromPerfect,
      std::move(updated),
      std::move(reduced),
      scoringStreak.StreakForMultipliers(),
      unblemishedStreak.StreakForMultipliers()};
}

std::vector<Ptr<vantor::commands::ScoreTypeAndCount>> GameScoring::ConvertToScoreTypeCounts(
    const OrderedMap<ScoreType, int>& counts) {
  std::vector<Ptr<vantor::commands::ScoreTypeAndCount>> rows;
  for (auto& [type, count] : counts) {
    rows.push_back(New<vantor::commands::ScoreTypeAndCount>());
    rows.back()->scoreType = type;
    rows.back()->count = count;
  }
  return rows;
}

}  // namespace lumaro
