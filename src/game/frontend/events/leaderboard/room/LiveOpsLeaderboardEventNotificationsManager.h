#pragma once

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class UserLiveOpsEvents;
struct ShowdownStateChanged;
}  // namespace logic
class CommsBootstrap;
class GameNotificationService;
class LiveOpsLeaderboardEventDataProvider;
class LiveOpsLeaderboardEventsClient;
class NotificationTopic;

// Listens to the server's topic of each room that the player is in, for as long as it is open.
class LiveOpsLeaderboardEventNotificationsManager final : public Object {
 public:
  void OnInjected() override;

 private:
  void OnStateChanged(logic::LiveOpsLeaderboardEvent& event);
  void Route(NotificationTopic& topic, const Ref<LiveOpsLeaderboardEventDataProvider>& room);

  Inject<CommsBootstrap> comms;
  Inject<GameNotificationService> notificationService;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<Signal<logic::ShowdownStateChanged>> stateChangedListener;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  OrderedMap<std::uint32_t, std::string> topicsByEventId;  // empty: none
};

}  // namespace lumaro
