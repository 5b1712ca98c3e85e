#include "game/rhythmgame/tutorials/TutorialReport.h"

#include "game/rhythmgame/analytics/VantorRhythmGameAnalytics.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/remoteconfig/ABTestExtensions.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

static constexpr int kFirstTapPhase = 3;

DynamicEvent TutorialReport::Progress(int phaseId, std::string_view phaseName) const {
  DynamicEvent event("tutorial.progress");
  event.Add("tutorial_phase_id", phaseId).Add("tutorial_phase_name", phaseName);
  return event.Add("tutorial_flow", ABTestExtensions::GetInitialGameplayFlowName(*gameConfig));
}

void TutorialReport::Lesson(int phaseId, std::string_view phaseName) {
  if (appAnalytics) appAnalytics->TrackEvent(Progress(phaseId, phaseName).Add("play_id", gameSetup->PlayId));
}

void TutorialReport::FirstTap(int index, config::ScoreType judged) {
  DynamicEvent event = Progress(kFirstTapPhase + index, index == 0 ? "tap.paused" : Concat("tap.countdown_", index));
  if (const char* key = VantorRhythmGameAnalytics::GetAnalyticKeyForScoreType(judged)) event.Add(key, 1);
  if (appAnalytics) appAnalytics->TrackEvent(event);
}

}  // namespace lumaro
