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

// Subscribes to the server's notification topic of each room that the player is in, until the room ends.
class LiveOpsLeaderboardEventNotificationsManager final : public Object {
 public:
  using Self = LiveOpsLeaderboardEventNotificationsManager;
  using Join = vantor::notifications::JoinShowdown_Notification;
  using Score = vantor::notifications::ShowdownScore_Notification;
  using Status = vantor::notifications::SetShowdownPlayerStatus_Notification;

  void OnPlayerJoined(const Join& join, const std::string& topicId);
  void OnPlayerScoreUpdated(const Score& score, const std::string& topicId);
  void OnPlayerStatus(const Status& set, const std::string& topicId);

  void OnInjected() override;

 private:
  void OnStateChanged(logic::LiveOpsLeaderboardEvent& event);
  template <class T> void Listen(NotificationTopic& topic, void (Self::*apply)(const T&, const std::string& topicId));
  logic::LiveOpsLeaderboardEvent* GetEventFromTopic(const std::string& topicId) const;
  logic::LiveOpsLeaderboardEvent* GetEventFromTopicOrMock(const std::string& topicId) const;

  Inject<CommsBootstrap> comms;
  Inject<GameNotificationService> notificationService;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<Signal<logic::ShowdownStateChanged>> stateChangedListener;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  OrderedMap<std::uint32_t, std::string> topicsByEventId;  // keyed by event id; an empty topic means: not in a room
};

}  // namespace lumaro
