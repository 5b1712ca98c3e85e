#pragma once
#include "core/injection/SignalCommand.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"

namespace lumaro {

struct VisualIntensityChange_Event;
struct StreakIndexChangedEvent {
  int StreakIndex = -1;
};

// Everything that the player sees of a new milestone: meter, intensity, colours, and a word.
class UpdateVisualsForStreakMilestone_Command final : public SignalCommand<UpdateVisualsForStreakMilestone_Event> {
 public:
  void Execute(const UpdateVisualsForStreakMilestone_Event& event) override;

 private:
  Inject<GameScoring> gameScoring;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<GameStreakColorController> gameStreakColorController;
  Inject<Signal<VisualIntensityChange_Event>> visualIntensityChange;
  Inject<Signal<StreakIndexChangedEvent>> streakIndexChanged;
};

}  // namespace lumaro
