#include "game/rhythmgame/scoring/GameScoring.h"

#include "core/text/Decimals.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/HeldInteraction.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/features/SongFlags.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

namespace {
constexpr ScoreType kScoreTypes[] = {
    ScoreType::None, ScoreType::Miss, ScoreType::A, ScoreType::B, ScoreType::C, ScoreType::APLUS};

int RoundHalfToEven(float value) { return static_cast<int>(std::nearbyint(value)); }
}  // namespace

template <class... Parts>
void GameScoring::LogVerbose(const Parts&... parts) const {
  if (developerSettings->DebugSettings_VerboseScoreLogging.Value()) Logger::LogCh("Scoring", parts...);
}

// ---- Judgement

GameScoring::Offset GameScoring::OffsetOf(const Interaction& note, NoteMoment moment, double time) {
  const InteractionInfo& info = note.Info();
  float seconds = static_cast<float>(time - (moment == NoteMoment::End ? info.EndExecuteTime : info.StartExecuteTime));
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

ScoreInteractionResult GameScoring::Judge(const NoteEvent& event) {
  Interaction& note = *event.note;
  const NoteKind& kind = note.Info().Kind();
  const NoteKind::Judgement& rules = kind.JudgementAt(event.moment);
  if (rules.judgedBy == NoteKind::JudgedBy::Nobody) return EndWithoutPoints(event);

  const Offset offset = OffsetOf(note, event.moment, event.songTime);
  const bool isSwipe = rules.judgedBy == NoteKind::JudgedBy::SwipeTime;
  const ScoreType scoreType =
      rules.judgedBy == NoteKind::JudgedBy::Finger ? event.scoreType
      : isSwipe                                    ? GetScoreTypeForFlickPerfectOffset(offset.fraction)
                                                   : GetScoreTypeForPerfectOffset(offset.fraction);
  RecordScoreType(scoreType, offset.seconds);
  // Uses the multiplier from before this judgement.
  if (kind.IsCompleteAt(event.moment)) RecordInteractionType(kind.countsAs, scoreType, offset.seconds);
  LogVerbose(rules.log, Decimals(offset.seconds, 2), "offsetFromPerfectPercent:", Decimals(offset.fraction, 2),
             "scoreType:", static_cast<int>(scoreType));

  ReduceStreakResult reduced = CheckForStreakCancel(scoreType, event.songTime);
  // If a note is played again after a rewind, it uses its old multiplier and does not increase the streak again.
  std::optional<float>& earlier = MultiplierOf(note, event.moment);
  const bool again = earlier && logic::SongFlags(*featureFlags).StreakFailExploitFixEnabled();
  const float multiplier = again ? *earlier : scoringStreak.StreakMultiplier();
  const int rawPoints = RowOf(scoreType).Score;
  note.SetScore(
      event.moment,
      {.points = RoundHalfToEven(multiplier * static_cast<float>(rawPoints)),
       .rawPoints = rawPoints,
       .type = scoreType});
  if (event.moment == NoteMoment::Start)
    note.SnapStartToPerfect =
        scoringData->SnapsToPerfect(isSwipe ? GetScoreTypeForPerfectOffset(offset.fraction) : scoreType);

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

// The end of a hold without a flick. Its points come from its start and its beats.
ScoreInteractionResult GameScoring::EndWithoutPoints(const NoteEvent& event) {
  const float timeFromPerfect = OffsetOf(*event.note, event.moment, event.songTime).seconds;
  RecordInteractionType(event.note->Info().Kind().countsAs, ScoreType::None, timeFromPerfect);
  const StreakColorData& now = scoringStreak.CurrentScoringStreakData();
  return Result(event.note.get(), ScoreType::None, timeFromPerfect, {.StreakDataBefore = now, .StreakDataAfter = now},
                {.StreakDataBefore = now, .StreakDataAfter = now});
}

void GameScoring::ScoreBeat(const NoteEvent& event) {
  const NoteKind& kind = event.note->Info().Kind();
  const bool byFinger = kind.start.judgedBy == NoteKind::JudgedBy::Finger;
  Cast<HeldInteraction>(event.note)
      ->SetIntermediateBeatScore(event.beat, byFinger ? RowOf(event.scoreType).IntermediateBeatScore
                                                      : gameConfig->TopOfFunnelConfig->ScoreForHoldIntermediateBeat);
  LogVerbose(kind.beatLog, event.beat);
  UpdateScoreForInteraction(*event.note);
}

// ---- Misses and stars

ScoreInteractionResult GameScoring::InteractionMissed(Interaction& note, double timeOfComplete) {
  float timeFromPerfect = OffsetOf(note, NoteMoment::Start, timeOfComplete).seconds;
  RecordScoreType(ScoreType::Miss, timeFromPerfect);
  // Misses of all kinds are counted as taps.
  RecordInteractionType(GameInteractionType::Tap, ScoreType::Miss, timeFromPerfect);
  LogVerbose("InteractionMissed, timeFromPerfect:", Decimals(timeFromPerfect, 2),
             "scoreType:", static_cast<int>(ScoreType::Miss));
  ReduceStreakResult reduced = CheckForStreakCancel(ScoreType::Miss, timeOfComplete);
  std::optional<float>& earlier = MultiplierOf(note, NoteMoment::Start);
  const StreakColorData& now = scoringStreak.CurrentScoringStreakData();
  UpdateStreakResult updated{.StreakDataBefore = now, .StreakDataAfter = now};
  if (!earlier || !logic::SongFlags(*featureFlags).StreakFailExploitFixEnabled()) {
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
  for (const NoteKind& kind : NoteKind::All()) interactionTypeCounts[kind.type].ScoreTypeAndCounts = scoreTypeCounts;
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

std::optional<float>& GameScoring::MultiplierOf(const Interaction& note, NoteMoment moment) {
  InteractionScoringData& data = scoreDataForInteractions[&note];
  return moment == NoteMoment::End ? data.EndMultiplier : data.StartMultiplier;
}

float GameScoring::GetStartStreakMultiplierForInteraction(const Interaction& note) const {
  auto found = scoreDataForInteractions.find(&note);
  bool again = found != scoreDataForInteractions.end() && found->second.StartMultiplier &&
               logic::SongFlags(*featureFlags).StreakFailExploitFixEnabled();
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
