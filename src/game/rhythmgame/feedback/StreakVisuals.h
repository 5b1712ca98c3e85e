#pragma once
#include "game/rhythmgame/play/IRhythmGameHUD.h"

namespace lumaro {

class NoxAudio;

// The streak has another milestone, or a length that is worth a word.
struct UpdateVisualsForStreakMilestone_Event {
  lumaro::StreakMilestoneChangeType StreakMilestoneChangeType{};
  int StreakAmount = 0;
};

// Has HUD, colours and sound follow the streak. Of several changes between two ticks only the last is shown.
class StreakVisuals final : public Object {
 public:
  void UpdateVisualsForInit() { Queue(StreakMilestoneChangeType::Init); }
  void UpdateVisualsForStreakReduction();
  void HandleScoreInteractionResultForStreakMilestoneChanges(const ScoreInteractionResult& result);
  void Scoring_UpdateStreakHUD();
  void DispatchQueued();  // at the beginning of each tick

 private:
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
