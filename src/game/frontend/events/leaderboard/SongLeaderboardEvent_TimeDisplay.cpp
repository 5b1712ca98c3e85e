#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"

#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/time/TimeElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

void SongLeaderboardEvent_TimeDisplay::UpdateTime(logic::LiveOpsLeaderboardEvent& game) {
  evtGame = &game;
  const DateTime now = vantorTime->Timestamp(), wrapUp = game.LeaderboardWrapUpStartTime(),
                 end = game.Data().leaderboardEndTime();
  const DateTime next = now < wrapUp ? wrapUp : end;
  nextAutoUpdate = now < end ? std::optional(next) : std::nullopt;
  timeLeftElement->InitialiseWithDebugOffset(next);
  state->SetStateActive("countdownActive", now < wrapUp);
  state->SetStateActive("wrapup", now >= wrapUp && now < end);
}

void SongLeaderboardEvent_TimeDisplay::OnUpdate() {
  if (nextAutoUpdate && vantorTime->Timestamp() >= *nextAutoUpdate) UpdateTime(*evtGame);
}

}  // namespace lumaro
