#include "game/services/notifications/NotificationTopic.h"

#include "game/services/notifications/NotificationCommands.h"
#include "game/services/notifications/NotificationService.h"
#include "logic/platform/Text.h"

namespace lumaro {

void NotificationTopic::Register(const TypeInfo& type, Handler handler) {
  if (!handlers.emplace(&type, std::move(handler)).second)
    throw InvalidOperationError(Concat("Handler already registered type ", type.name));
}

void NotificationTopic::Send(Ptr<Notification> notification) {
  if (notification->id.empty()) notification->id = logic::NewGuidText();
  else
    Logger::WarnCh(kNotificationsChannel, "The id has been set, this should be managed by the notification services.");
  if (!service) return;
  service->Queue(New<notifications::SendNotificationCommand>(Id, notification));
  service->Flush();
}

void NotificationTopic::OnBeforeSubscribe(DateTime historyFrom) {
  LastSubscribeFromTimestamp = historyFrom;
  isSubscribing = true;
}

void NotificationTopic::Subscribed(const List<NotificationFrame>& history, DateTime historyUntil) {
  if (!syncedAt) syncedAt = historyUntil;
  NotificationsReceived(history);
  isSubscribing = false;
  hasSubscribed = true;
  NotificationsReceived(std::exchange(queuedLive, {}));
}

void NotificationTopic::LiveNotifications(const List<NotificationFrame>& frames) {
  if (hasSubscribed) {
    NotificationsReceived(frames);
    return;
  }
  for (NotificationFrame& frame : frames) queuedLive.Add(&frame);
}

void NotificationTopic::Fetch(Callback<const TopicNotifications&> onFetched, DateTime from, DateTime until,
                              int fetchSize) {
  LatestReceivedTimestamp = std::max(LatestReceivedTimestamp, from);
  if (service) service->Queue(New<notifications::PollTopicCommand>(std::move(onFetched), Id, from, until, fetchSize));
}

DateTime NotificationTopic::ResubscribeFrom(TimeSpan overlap) const {
  return std::max(LastSubscribeFromTimestamp, LatestReceivedTimestamp - overlap);
}

void NotificationTopic::NotificationsReceived(const List<NotificationFrame>& frames) {
  Notifications received;
  for (const NotificationFrame& frame : frames)
    if (frame.notification) received.push_back(frame.notification);
  SortByOldest(received);
  for (const Ptr<Notification>& notification : received) {
    if (!History.Add(notification)) continue;
    Logger::InfoCh(kNotificationsChannel, "Received", TopicInLog(Id), notification->id, notification->Type().name);
    LatestReceivedTimestamp = std::max(LatestReceivedTimestamp, notification->timestamp());
    Notify(*notification);
  }
}

void NotificationTopic::Notify(Notification& notification) {
  const bool isLive = !syncedAt || notification.timestamp() >= *syncedAt;
  if (isLive) syncedAt = notification.timestamp();
  if (const auto handler = handlers.find(&notification.Type()); handler != handlers.end())
    handler->second(isLive ? NotificationPeriod::Live : NotificationPeriod::Historic, notification);
}

}  // namespace lumaro
