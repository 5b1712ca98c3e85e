#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventNotificationsManager.h"

#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/notifications/NotificationTopic.h"
#include "game/services/social/feed/GameNotificationService.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "model/vantor.notifications.h"

namespace lumaro {

using Manager = LiveOpsLeaderboardEventNotificationsManager;
namespace pushed = vantor::notifications;

void Manager::OnInjected() {
  if (comms->Services().IsMocked()) return;
  stateChangedListener->Add(
      {this, [this](const logic::ShowdownStateChanged& changed) { OnStateChanged(*changed.Event); }});
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents())
    if (auto* board = As<logic::LiveOpsLeaderboardEvent>(event.get())) OnStateChanged(*board);
}

void Manager::OnStateChanged(logic::LiveOpsLeaderboardEvent& event) {
  const std::string wanted = event.InAnActiveLeaderboard() ? "showdown-" + event.LeaderboardId() : "";
  const std::string former = std::exchange(topicsByEventId[event.Template().id], wanted);
  if (former == wanted) return;
  if (!former.empty()) notificationService->RemoveTopic(former);
  if (wanted.empty()) return;
  Route(*notificationService->AddTopic(wanted, event.Template().playActiveDuration()),
        &leaderboardEvents->GetDataProvider(event));
}

// The history does no harm: nobody joins twice, and only higher scores count.
void Manager::Route(NotificationTopic& topic, const Ref<LiveOpsLeaderboardEventDataProvider>& room) {
  topic.OnReceived<pushed::JoinShowdown_Notification>(
      {this, [room](NotificationPeriod, const Ptr<pushed::JoinShowdown_Notification>& join) {
         if (join->player && join->entry) room->OnPlayerJoined(join->player, join->entry);
       }});
  topic.OnReceived<pushed::ShowdownScore_Notification>(
      {this, [room](NotificationPeriod, const Ptr<pushed::ShowdownScore_Notification>& score) {
         if (score->beatmap()) room->OnPlayerScoreUpdated(score->clide, *score->beatmap(), score->score);
       }});
  using Status = pushed::SetShowdownPlayerStatus_Notification;
  topic.OnReceived<Status>(
      {this, [room](NotificationPeriod, const Ptr<Status>& set) { room->OnPlayerStatus(set->clide, set->status); }});
}

}  // namespace lumaro
