#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"

#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/TimeElementExtensions.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

void SongLeaderboardEvent_TimeDisplay::UpdateTime(logic::LiveOpsLeaderboardEvent& game) {
  evtGame = &game;
  const DateTime now = vantorTime->Timestamp(), wrapUp = game.LeaderboardWrapUpStartTime(),
                 end = game.Data().leaderboardEndTime();
  const bool isCountingDown = now < wrapUp, isWrappingUp = !isCountingDown && now < end;
  nextAutoUpdate.reset();
  if (isCountingDown || isWrappingUp) {
    nextAutoUpdate = isCountingDown ? wrapUp : end;
    timeLeftCircleFill->SetTotalTime(
        isCountingDown ? game.Template().playActiveDuration() : game.Settings().wrapUpDuration());
    timeLeftElement->InitialiseWithDebugOffset(*nextAutoUpdate);
  }
  state->SetStateActive("countdownActive", isCountingDown);
  state->SetStateActive("wrapup", isWrappingUp);
  state->SetStateActive("noCountdown", !nextAutoUpdate);
}

void SongLeaderboardEvent_TimeDisplay::TriggerOnEnterAudio() { timeLeftCircleFill->TriggerOnEnterAudio(); }

void SongLeaderboardEvent_TimeDisplay::OnUpdate() {
  if (nextAutoUpdate && vantorTime->Timestamp() >= *nextAutoUpdate) UpdateTime(*evtGame);
}

}  // namespace lumaro
