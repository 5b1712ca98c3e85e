#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventNotificationsManager.h"

#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/notifications/GameNotificationService.h"
#include "game/services/notifications/NotificationTopic.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro {

using Manager = LiveOpsLeaderboardEventNotificationsManager;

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
  const Ref<NotificationTopic> topic = notificationService->AddTopic(wanted, event.Template().playActiveDuration());
  Listen<Join>(*topic, &Manager::OnPlayerJoined);
  Listen<Score>(*topic, &Manager::OnPlayerScoreUpdated);
  Listen<Status>(*topic, &Manager::OnPlayerStatus);
}

// What happened before this session is part of the room that the server sends.
template <class T>
void Manager::Listen(NotificationTopic& topic, void (Manager::*apply)(const T&, const std::string& topicId)) {
  topic.OnReceived<T>({this, [this, apply, id = topic.Id](NotificationPeriod period, const Ptr<T>& notification) {
                         if (notificationService->IsOfThisSession(*notification, period))
                           (this->*apply)(*notification, id);
                       }});
}

logic::LiveOpsLeaderboardEvent* Manager::GetEventFromTopic(const std::string& topicId) const {
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents()) {
    const std::string* topic = topicsByEventId.Find(event->BaseTemplate().id);
    if (topic && *topic == topicId) return As<logic::LiveOpsLeaderboardEvent>(event.get());
  }
  return nullptr;
}

// Without a server there are no topics. A notification then comes from a developer tool and is meant for the latest
// event.
logic::LiveOpsLeaderboardEvent* Manager::GetEventFromTopicOrMock(const std::string& topicId) const {
  logic::LiveOpsLeaderboardEvent* event = GetEventFromTopic(topicId);
  if (event || !comms->Services().IsMocked()) return event;
  return liveOpsEvents->FindAnyTyped<logic::LiveOpsLeaderboardEvent>();
}

void Manager::OnPlayerJoined(const Join& join, const std::string& topicId) {
  logic::LiveOpsLeaderboardEvent* event = GetEventFromTopicOrMock(topicId);
  if (event && join.player && join.entry)
    leaderboardEvents->GetDataProvider(*event).OnPlayerJoined(join.player, join.entry);
}

// If the room's topic is no longer known, the score goes to the event whose room plays the same song.
void Manager::OnPlayerScoreUpdated(const Score& score, const std::string& topicId) {
  if (!score.beatmap()) return;
  logic::LiveOpsLeaderboardEvent* event = GetEventFromTopic(topicId);
  for (const Ref<logic::LiveOpsEvent>& running : liveOpsEvents->ActiveEvents()) {
    auto* board = event ? nullptr : As<logic::LiveOpsLeaderboardEvent>(running.get());
    if (board && board->Data().leaderboardBeatmap() == score.beatmap()) event = board;
  }
  if (event)
    leaderboardEvents->GetDataProvider(*event).OnPlayerScoreUpdated(score.clide, *score.beatmap(), score.score);
}

void Manager::OnPlayerStatus(const Status& set, const std::string& topicId) {
  if (logic::LiveOpsLeaderboardEvent* event = GetEventFromTopicOrMock(topicId))
    leaderboardEvents->GetDataProvider(*event).OnPlayerStatus(set.clide, set.status);
}

}  // namespace lumaro
