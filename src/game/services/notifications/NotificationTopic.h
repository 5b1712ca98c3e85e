#pragma once
#include "game/services/notifications/TopicHistory.h"

namespace lumaro {

class NotificationService;

enum class NotificationPeriod {
  Live,      // it has just happened
  Historic,  // from before the subscription, or older than a notification that was already reported
};

// A topic that the player has subscribed to. Each notification is passed to the handler for its kind once, the oldest
// first.
//   topic->OnReceived<Nudge_Notification>({this, &Feed::OnNudge});
//   void Feed::OnNudge(NotificationPeriod period, Ptr<Nudge_Notification> nudge);
class NotificationTopic final : public Object {
 public:
  // Notifications before `syncTime` are historic. The default is the time of the subscription.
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
  void Send(Ptr<Notification> notification);  // sends it to all subscribers, and sets its id
  // Requests one period of the topic from the server. The answer is passed to `onFetched` and not to the handlers.
  void Fetch(Callback<const TopicNotifications&> onFetched, DateTime from, DateTime until, int fetchSize);
  // Passes notifications to the handlers. They wait until the subscription was answered, so that the history comes
  // first.
  void LiveNotifications(const List<NotificationFrame>& frames);
  bool HasSubscribed() const { return hasSubscribed; }
  bool IsSubscribing() const { return isSubscribing; }

  // For the manager and its commands only.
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
  std::optional<DateTime> syncedAt;  // each live notification updates it
  DateTime LastSubscribeFromTimestamp, LatestReceivedTimestamp;
  List<NotificationFrame> queuedLive;
  bool isSubscribing = false, hasSubscribed = false;
};

}  // namespace lumaro
