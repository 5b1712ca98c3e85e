#pragma once
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"

namespace lumaro {

class NoxAudio;
struct PlayAgainEvent;

// Fired when the streak reaches a milestone or a length for which the game shows a text.
struct UpdateVisualsForStreakMilestone_Event {
  lumaro::StreakMilestoneChangeType StreakMilestoneChangeType{};
  int StreakAmount = 0;
};

// Updates the HUD, colours and sounds for changes of the streak. If there are several changes between two ticks, it
// shows only the last one.
class StreakVisuals final : public Object {
 public:
  void UpdateVisualsForStreakReduction();
  void HandleScoreInteractionResultForStreakMilestoneChanges(const ScoreInteractionResult& result);
  void DispatchQueued();  // called at the start of each tick
  void OnInjected() override;

 private:
  void OnPlayAgain(const PlayAgainEvent& event);
  void Queue(StreakMilestoneChangeType type);

  Inject<config::GameConfig> gameConfig;
  Inject<GameScoring> gameScoring;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<NoxAudio> noxAudio{optional};
  Inject<EventBus> eventBus;
  Inject<Signal<UpdateVisualsForStreakMilestone_Event>> updateVisuals;
  Inject<Signal<ScoreInteractionResult>> scoreInteractionResult;
  std::optional<UpdateVisualsForStreakMilestone_Event> queuedVisualStreakUpdateEvent;
};

}  // namespace lumaro
