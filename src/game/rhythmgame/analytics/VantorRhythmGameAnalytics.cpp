/*
 * Turns the score results and state changes of a song into analytics events. Lost streaks and
 * stage results wait in `queuedEvents`; a fail event goes out at once, after the queue. Stage
 * results are differences between the current totals of GameScoring and those in `atLastStage`,
 * which ReportStage replaces each time. The queue is sent on a fail or a rewind, shortly after the
 * results, and after a stage if the config allows it.
 */
#include "game/rhythmgame/analytics/VantorRhythmGameAnalytics.h"

#include "core/text/Ascii.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/comms/CommsBootstrap.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "logic/song/GameSetup.h"
#include "model/config/analytics.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

using SongAnalytics = VantorRhythmGameAnalytics;

static constexpr int kLongestStreakNotTold = 10;
static constexpr float kAfterResults = 1, kAfterStage = 0.2f;  // seconds

static int CountOf(const OrderedMap<ScoreType, int>& counts, ScoreType type) {
  const int* count = counts.Find(type);
  return count ? *count : 0;
}

const char* SongAnalytics::GetAnalyticKeyForScoreType(ScoreType scoreType) {
  switch (scoreType) {
    case ScoreType::APLUS: return "notes_perfect_plus";
    case ScoreType::A: return "notes_perfect";
    case ScoreType::B: return "notes_great";
    case ScoreType::C: return "notes_ok";
    default: return nullptr;
  }
}

void SongAnalytics::OnInjected() {
  scoreInteractionResult->Add(this, &SongAnalytics::OnScoreInteractionResult);
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &SongAnalytics::OnStateChanged);
  eventBus->AddListener<PlayAgainEvent>(this, &SongAnalytics::OnPlayAgain);
}

void SongAnalytics::OnPlayAgain(const PlayAgainEvent& event) {
  // A repeat with the same notes keeps the totals and the stage of the last report.
  if (!event.HasNewNotes) return;
  atLastStage = {};
  lastStage = -1;
}

void SongAnalytics::OnStateChanged(const GameControllerStateChangedEvent& event) {
  using enum GameController::StateType;
  if (event.NewState == Results) coroutineRunner->StartCoroutine(TrackQueuedEventsAfterDelay(kAfterResults));
  if (event.NewState != Failed && event.NewState != RewindForMiss) return;
  // Sends the queue first, so that earlier stages and lost streaks come before the fail.
  FlushQueuedEvents();
  // Without a failed note there is no fail event, but the flush below still happens.
  if (const Interaction* note = failState->LastFailedInteraction()) ReportFail(*note);
  appAnalytics->Flush();
  if (commsBootstrap) commsBootstrap->Flush();
}

void SongAnalytics::OnScoreInteractionResult(const ScoreInteractionResult& result) {
  const ReduceStreakResult& streak = result.ReduceStreakResult;
  // Both reductions must have occurred. Even then, a streak of 10 is not reported, while one of 11
  // is.
  if (streak.StreakMilestoneReduced && streak.StreakMultiplierReduced() &&
      streak.StreakBefore > kLongestStreakNotTold) {
    DynamicEvent lost = EventOfPlay("beatmap.streak_lost").Add("streak_level", streak.StreakBefore);
    if (result.Interaction) AddInteractionInfo(lost, *result.Interaction);
    queuedEvents.push_back(lost);
  }
  // Several checkpoint notes with the same stage count cause only one report.
  if (result.Interaction && result.Interaction->IsCheckpoint() && gameScoring->StageCount() != lastStage) ReportStage();
}

void SongAnalytics::ReportFail(const Interaction& note) {
  using enum ScoreType;
  const Counts now = CountsNow();
  // What is neither late nor too early counts as early: 10 judgements from None to A, 3 late and 1
  // too early give 6. APLUS is left out, as it counts as on the beat.
  int early = -now.late - now.tooEarly;
  for (ScoreType type : {None, C, B, A}) early += CountOf(now.judged, type);
  DynamicEvent fail = EventOfPlay("beatmap.fail").Add("notes_early", std::max(0, early)).Add("notes_late", now.late);
  for (ScoreType type : {C, B, A, APLUS}) fail.Add(GetAnalyticKeyForScoreType(type), CountOf(now.judged, type));
  AddInteractionInfo(fail, note);
  appAnalytics->TrackEvent(fail);
}

// Reports the judgements since the last stage.
void SongAnalytics::ReportStage() {
  lastStage = gameScoring->StageCount();
  // `now` must be initialised before `before`, since the exchange stores it and returns the old
  // totals.
  const Counts now = CountsNow(), before = std::exchange(atLastStage, now);
  const int late = now.late - before.late, tooEarly = now.tooEarly - before.tooEarly;
  DynamicEvent progress = DynamicEvent("stage.progress").Add("play_id", gameSetup->PlayId).Add("stage_id", lastStage);
  int offTheBeat = 0;
  for (const auto& [type, count] : now.judged) {
    const char* key = GetAnalyticKeyForScoreType(type);
    // None has no key, so it adds nothing to `offTheBeat`.
    if (!key) continue;
    const int added = count - CountOf(before.judged, type);
    progress.Add(key, added);
    if (type != ScoreType::APLUS) offTheBeat += added;
  }
  // With 12 off the beat, 5 late and 2 too early, 12 - 5 - 2 = 5 are early.
  progress.Add("notes_early_high", tooEarly).Add("notes_early", std::max(0, offTheBeat - late - tooEarly));
  queuedEvents.push_back(progress.Add("notes_late", late).Add("notes_miss", now.missed - before.missed));
  // Without this permission, the event stays in the queue until a fail, a rewind or the results.
  if (gameConfig->Analytics && gameConfig->Analytics->canFlushDuringGameplay)
    coroutineRunner->StartCoroutine(TrackQueuedEventsAfterDelay(kAfterStage));
}

DynamicEvent SongAnalytics::EventOfPlay(const char* name) const {
  DynamicEvent event(name);
  return event.Add("beatmap_id", gameSetup->BeatMap->id)
      .Add("play_id", gameSetup->PlayId)
      .Add("stage_id", gameScoring->StageCount());
}

void SongAnalytics::AddInteractionInfo(DynamicEvent& event, const Interaction& note) const {
  const config::InteractionData& data = *note.Info().Data;
  const bool isTap = data.InteractionType == config::InteractionType::Tap;
  const bool isSwitch = data.InteractionType == config::InteractionType::SwitchHold;
  const config::FlickDirection direction = logic::GetSanitisedFlickDirection(data, featureFlags.get());
  event.Add("beat_id", note.Info().Id).Add("lane_id", note.Info().FirstLaneIndex());
  // A tap with a direction gives "swipe-" and the direction in lower case; a hold gives
  // "hold-swipe-" and the direction.
  if (direction == config::FlickDirection::None)
    event.Add("action_id", isTap ? "tap" : isSwitch ? "switch-hold" : "hold");
  else
    event.Add(
        "action_id",
        Concat(isTap      ? ""
               : isSwitch ? "switch-"
                          : "hold-",
               "swipe-", ToLowerAscii(std::string(EnumName(direction)))));
}

SongAnalytics::Counts SongAnalytics::CountsNow() const {
  return {gameScoring->ScoreTypeCounts(), gameScoring->NumOfLateScores(), gameScoring->NumOfTooEarlyScores(),
          gameScoring->NumOfMissTaps};
}

void SongAnalytics::FlushQueuedEvents() {
  // The queue is emptied before sending, so a delayed flush that is still waiting sends only the
  // events added since.
  for (const AnalyticEvent& event : std::exchange(queuedEvents, {})) appAnalytics->TrackEvent(event);
}

Task<> SongAnalytics::TrackQueuedEventsAfterDelay(float delaySecs) {
  co_await Wait(delaySecs);
  FlushQueuedEvents();
}

}  // namespace lumaro
