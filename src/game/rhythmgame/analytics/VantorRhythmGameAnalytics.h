#pragma once
#include "game/services/analytics/DynamicEvent.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class CommsBootstrap;
class FailState;
class GameScoring;
class Interaction;
class VantorAppAnalytics;
struct GameControllerStateChangedEvent;
struct ScoreInteractionResult;

// Where in a song streaks are lost and players fail, and how each stage went. What happens during play is held back
// until the game has time for it.
class VantorRhythmGameAnalytics final : public Object, public IDiDestroyedHandler {
 public:
  static const char* GetAnalyticKeyForScoreType(config::ScoreType scoreType);  // none for a miss

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  struct Counts {
    OrderedMap<config::ScoreType, int> judged;
    int late = 0, tooEarly = 0, missed = 0;
  };

  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void OnScoreInteractionResult(const ScoreInteractionResult& result);
  void ReportFail(const Interaction& note);
  void ReportStage();
  DynamicEvent EventOfPlay(const char* name) const;
  void AddInteractionInfo(DynamicEvent& event, const Interaction& note) const;
  Counts CountsNow() const;
  void FlushQueuedEvents();
  Task<> TrackQueuedEventsAfterDelay(float delaySecs);

  Inject<VantorAppAnalytics> appAnalytics;
  Inject<CommsBootstrap> commsBootstrap{optional};  // a song that runs alone, in a stage or a test, has no server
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
