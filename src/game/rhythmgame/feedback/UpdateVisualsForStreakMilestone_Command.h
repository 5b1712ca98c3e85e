#pragma once
#include "core/injection/SignalCommand.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"

namespace lumaro {

struct VisualIntensityChange_Event;
struct StreakIndexChangedEvent {
  int StreakIndex = -1;
};

// Shows a new streak milestone: it changes the meter, the visual intensity and the colours, and shows a text.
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
