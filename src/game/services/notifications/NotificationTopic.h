#pragma once
#include "game/services/notifications/TopicHistory.h"

namespace lumaro {

class NotificationService;

enum class NotificationPeriod {
  Live,      // it has just happened
  Historic,  // before the subscription, or before something that was already told
};

// One topic that the player listens to. Each notification reaches the handler of its kind once, the oldest first.
//   topic->OnReceived<Nudge_Notification>({this, &Feed::OnNudge});      void OnNudge(NotificationPeriod,
//   Ptr<Nudge_Notification>)
class NotificationTopic final : public Object {
 public:
  // `syncTime`: what is older is historic. Without one: what is older than the subscription.
  NotificationTopic(Weak<NotificationService> service, std::string id, TopicHistory history,
                    std::optional<DateTime> syncTime)
      : Id(std::move(id)), History(std::move(history)), service(std::move(service)), syncedAt(syncTime) {}

  const std::string Id;
  TopicHistory History;

  template <class T>
  void OnReceived(Callback<NotificationPeriod, Ptr<T>> handler) {
    Register(T::info, [handler](NotificationPeriod period, Notification& notification) {
      handler(period, Cast<T>(&notification));
    });
  }
  void Send(Ptr<Notification> notification);  // to all who listen; it gets its id here
  // Asks the server for one window of the topic. The answer goes to `onFetched`, not to the handlers.
  void Fetch(Callback<const TopicNotifications&> onFetched, DateTime from, DateTime until, int fetchSize);
  // For the handlers; held back until the subscription has been answered, so that the history comes first.
  void LiveNotifications(const List<NotificationFrame>& frames);
  bool HasSubscribed() const { return hasSubscribed; }
  bool IsSubscribing() const { return isSubscribing; }

  // For the manager and its commands.
  void OnBeforeSubscribe(DateTime historyFrom);
  void OnSubsribeFailure() { isSubscribing = false; }
  void Subscribed(const List<NotificationFrame>& history, DateTime historyUntil);
  void NotificationsReceived(const List<NotificationFrame>& frames);
  DateTime ResubscribeFrom(TimeSpan overlap) const;

 private:
  using Handler = std::function<void(NotificationPeriod, Notification&)>;
  void Register(const TypeInfo& type, Handler handler);
  void Notify(Notification& notification);

  const Weak<NotificationService> service;
  std::unordered_map<const TypeInfo*, Handler> handlers;
  std::optional<DateTime> syncedAt;  // each live notification moves it on
  DateTime LastSubscribeFromTimestamp, LatestReceivedTimestamp;
  List<NotificationFrame> queuedLive;
  bool isSubscribing = false, hasSubscribed = false;
};

}  // namespace lumaro
