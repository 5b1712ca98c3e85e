#include "game/rhythmgame/feedback/UpdateVisualsForStreakMilestone_Command.h"

#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/scoring/GameScoring.h"

namespace lumaro {

void UpdateVisualsForStreakMilestone_Command::Execute(const UpdateVisualsForStreakMilestone_Event& event) {
  using Change = StreakMilestoneChangeType;
  const StreakTracker& streak = gameScoring->ScoringStreakTracker();
  const StreakColorData& current = streak.CurrentScoringStreakData();
  bool instant = event.StreakMilestoneChangeType == Change::Init;
  rhythmGameHUD->SetStreakMilestone(
      event.StreakMilestoneChangeType, streak.PreviousScoringStreakData(), current, streak.NextScoringStreakData(),
      streak.NextMultiplierChangeData());
  rhythmGameHUD->SetStreakCount(streak.StreakForMultipliers());
  visualIntensityChange->Dispatch({streak.CurrentScoringStreakMilestoneVisualIntensity(), instant});
  streakIndexChanged->Dispatch({streak.CurrentScoringStreakMilestoneIndex()});
  gameStreakColorController->SetStreakColor(current, instant);

  IRhythmGameAccuracyFeedback* words = screens->AccuracyFeedback();
  if (!words) return;
  switch (event.StreakMilestoneChangeType) {
    case Change::LevelUp:
    case Change::StreakCounterReached: words->ShowStreakMilestone(current, event.StreakAmount); break;
    case Change::Reduced: words->ShowStreakReduction(current); break;
    case Change::Reset: words->ShowStreakReset(); break;
    case Change::Init: break;
  }
}

}  // namespace lumaro
