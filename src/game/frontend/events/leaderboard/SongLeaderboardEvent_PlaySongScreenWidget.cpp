#include "game/frontend/events/leaderboard/SongLeaderboardEvent_PlaySongScreenWidget.h"

#include "game/frontend/events/EventCommands.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/ui/time/TimeElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

using Widget = SongLeaderboardEvent_PlaySongScreenWidget;

void Widget::Setup(logic::LiveOpsEvent& event) { leaderboardEvent = As<logic::LiveOpsLeaderboardEvent>(&event); }

void Widget::TransitionIn() {
  const bool isInRoom = leaderboardEvent->InAnActiveLeaderboard();
  roomTimer->Owner()->SetActive(isInRoom);
  if (isInRoom) roomTimer->InitialiseWithDebugOffset(leaderboardEvent->LeaderboardWrapUpStartTime());
  btn->EnableAlertRooster(!isInRoom && leaderboardEvent->GetEventTabRoosterType() != logic::EventsTabRoosterType::None,
                          SpinsLeft(*leaderboardEvent));
}

void Widget::OnBtnClicked() { coroutineRunner->StartCoroutine(mainMenuController->StartEventsFlow()); }

}  // namespace lumaro
