#pragma once
#include "model/vantor.notifications.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class UserLiveOpsEvents;
struct ShowdownStateChanged;
}  // namespace logic
class CommsBootstrap;
class GameNotificationService;
class LiveOpsLeaderboardEventsClient;
class NotificationTopic;

// Listens to the server's topic of each room that the player is in, for as long as it is open.
class LiveOpsLeaderboardEventNotificationsManager final : public Object {
 public:
  using Join = vantor::notifications::JoinShowdown_Notification;
  using Score = vantor::notifications::ShowdownScore_Notification;
  using Status = vantor::notifications::SetShowdownPlayerStatus_Notification;

  void OnPlayerJoined(const Join& join, const std::string& topicId);
  void OnPlayerScoreUpdated(const Score& score, const std::string& topicId);
  void OnPlayerStatus(const Status& set, const std::string& topicId);

  void OnInjected() override;

 private:
  void OnStateChanged(logic::LiveOpsLeaderboardEvent& event);
  void Listen(NotificationTopic& topic);
  logic::LiveOpsLeaderboardEvent* GetEventFromTopic(const std::string& topicId) const;
  logic::LiveOpsLeaderboardEvent* GetEventFromTopicOrMock(const std::string& topicId) const;

  Inject<CommsBootstrap> comms;
  Inject<GameNotificationService> notificationService;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<Signal<logic::ShowdownStateChanged>> stateChangedListener;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  OrderedMap<std::uint32_t, std::string> topicsByEventId;  // empty: none
};

}  // namespace lumaro
