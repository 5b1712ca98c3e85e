#pragma once
#include "game/services/analytics/DynamicEvent.h"
#include "logic/Systems.h"
#include "model/config/game.fwd.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

class CommsBootstrap;
class FailState;
class GameScoring;
class Interaction;
class VantorAppAnalytics;
struct GameControllerStateChangedEvent;
struct PlayAgainEvent;
struct ScoreInteractionResult;

// Reports lost streaks, failed notes and the result of each stage. Events during play are queued and sent later, so
// that they do not slow the game down.
class VantorRhythmGameAnalytics final : public Object {
 public:
  static const char* GetAnalyticKeyForScoreType(config::ScoreType scoreType);  // null for a miss

  void OnInjected() override;

 private:
  struct Counts {
    OrderedMap<config::ScoreType, int> judged;
    int late = 0, tooEarly = 0, missed = 0;
  };

  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void OnPlayAgain(const PlayAgainEvent& event);
  void OnScoreInteractionResult(const ScoreInteractionResult& result);
  void ReportFail(const Interaction& note);
  void ReportStage();
  DynamicEvent EventOfPlay(const char* name) const;
  void AddInteractionInfo(DynamicEvent& event, const Interaction& note) const;
  Counts CountsNow() const;
  void FlushQueuedEvents();
  Task<> TrackQueuedEventsAfterDelay(float delaySecs);

  Inject<VantorAppAnalytics> appAnalytics;
  Inject<CommsBootstrap> commsBootstrap{optional};  // null for songs in stages and tests, which have no server
  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<FailState> failState;
  Inject<GameScoring> gameScoring;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<ScoreInteractionResult>> scoreInteractionResult;

  std::vector<AnalyticEvent> queuedEvents;
  Counts atLastStage;
  int lastStage = -1;
};

}  // namespace lumaro
