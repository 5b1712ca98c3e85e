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
  isCountingDown = now < wrapUp;
  const bool isWrappingUp = !isCountingDown && now < end;
  if (isCountingDown || isWrappingUp) {
    timeLeftCircleFill->SetTotalTime(
        isCountingDown ? game.Template().playActiveDuration() : game.Settings().wrapUpDuration());
    timeLeftElement->InitialiseWithDebugOffset(isCountingDown ? wrapUp : end);
  }
  state->SetStateActive("countdownActive", isCountingDown);
  state->SetStateActive("wrapup", isWrappingUp);
  state->SetStateActive("noCountdown", !isCountingDown && !isWrappingUp);
}

void SongLeaderboardEvent_TimeDisplay::TriggerOnEnterAudio() { timeLeftCircleFill->TriggerOnEnterAudio(); }

void SongLeaderboardEvent_TimeDisplay::OnUpdate() {
  if (!isCountingDown) return;
  const DateTime now = vantorTime->Timestamp();
  if (now >= evtGame->LeaderboardWrapUpStartTime() && now < evtGame->Data().leaderboardEndTime()) UpdateTime(*evtGame);
}

}  // namespace lumaro
