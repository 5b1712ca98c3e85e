#include "game/services/notifications/NotificationManager.h"

#include "data/ProtoInput.h"
#include "game/services/notifications/NotificationCommands.h"
#include "game/services/notifications/NotificationService.h"
#include "net/hub/RpcServices.h"
#include "net/transport/QVNetwork.h"

namespace lumaro {

NotificationManager::NotificationManager(Weak<ICoroutineRunner> runner, NotificationConfiguration configuration,
                                         Weak<NotificationService> notificationService, Ref<IClock> clock)
    : runner(std::move(runner)),
      config(configuration),
      service(std::move(notificationService)),
      clock(std::move(clock)) {
  net::RpcServices* hub = &service->Parent();
  const Func<std::string> clide(hub, [hub] { return hub->Authentication()->Clide(); });
  notificationTracking = New<LocalStorageNotificationTracking>(clide, config.SeenStatusRetention, this->clock);
}

void NotificationManager::Start() {
  if (!Enabled) return Logger::InfoCh(kNotificationsChannel, "notifications disabled");
  if (service->Parent().IsOnline()) DoStart();
  service->Parent().OnOnline.AddUnique(this, &NotificationManager::DoStart);
  Logger::InfoCh(kNotificationsChannel, "notifications started");
}

void NotificationManager::DoStart() {
  if (!IsPushed()) {
    if (pollLoop.Done()) pollLoop = runner->StartCoroutine(PollLoop());
    return;
  }
  Logger::InfoCh(kNotificationsChannel, "Registered To Received server push messages");
  service->OnPushMessageReceived.AddUnique(this, &NotificationManager::NetworkOnOnPushMessageReceived);
  service->Parent().Network().Listener.OnNetworkConnectedAfterRetry.AddUnique(this, &NotificationManager::Resubscribe);
}

void NotificationManager::Stop() {
  if (runner) runner->StopCoroutine(pollLoop);
  if (service && service->HasParent()) {
    service->OnPushMessageReceived.Remove(this, &NotificationManager::NetworkOnOnPushMessageReceived);
    service->Parent().Network().Listener.OnNetworkConnectedAfterRetry.Remove(this, &NotificationManager::Resubscribe);
    service->Parent().OnOnline.Remove(this, &NotificationManager::DoStart);
  }
  Logger::InfoCh(kNotificationsChannel, "notifications stopped");
}

// ---- Topics

Ref<NotificationTopic> NotificationManager::AddTopic(const std::string& topicId, std::optional<DateTime> historyFrom,
                                                     int maxHistorySize, std::optional<DateTime> syncedAt) {
  if (const Listening* known = topics.Find(topicId)) {
    Logger::WarnCh(kNotificationsChannel, "already subscribed", TopicInLog(topicId));
    return known->topic;
  }
  const DateTime from = historyFrom.value_or(clock->Now());
  if (syncedAt && from > *syncedAt)
    throw InvalidOperationError(
        "You must fetch history from or before syncedAt - else you may have a gap in notifications from syncPoint");
  auto topic = New<NotificationTopic>(service, topicId, TopicHistory(notificationTracking, maxHistorySize), syncedAt);
  if (IsPushed()) service->Queue(New<notifications::SubscribeCommand>(topic, from));
  topics[topicId] = {topic, from};
  Logger::InfoCh(kNotificationsChannel, "added topic", TopicInLog(topicId));
  return topic;
}

void NotificationManager::RemoveTopic(const std::string& topicId) {
  if (!topics.erase(topicId))
    return Logger::WarnCh(kNotificationsChannel, "topic not subscribed, cannot remove", TopicInLog(topicId));
  if (IsPushed() && service->Parent().IsOnline()) service->Queue(New<notifications::UnsubscribeCommand>(topicId));
}

void NotificationManager::Resubscribe(DateTime) {
  const TimeSpan overlap = std::max(config.ResubscribeOverlapTime, -config.ResubscribeOverlapTime);
  Logger::InfoCh(kNotificationsChannel, "Resubscribing", topics.size(),
                 Concat("Topics with overlap adjust of ", -overlap.WholeMilliseconds(), "ms."));
  for (const auto& [id, listening] : topics)
    if (!listening.topic->IsSubscribing())
      service->Queue(New<notifications::SubscribeCommand>(listening.topic, listening.topic->ResubscribeFrom(overlap)));
}

// ---- Received notifications

void NotificationManager::NetworkOnOnPushMessageReceived(const net::NetworkResponse& networkResponse) {
  Logger::InfoCh(kNotificationsChannel, "Received server push message. TokenId", networkResponse.header->tokenid);
  Ptr<TopicNotifications> pushed;
  try {
    pushed = FromBytes<TopicNotifications>(networkResponse.payload);
  } catch (const DecodeError& error) {
    // This is no reason to end the session.
    return Logger::WarnCh(kNotificationsChannel, "A push message cannot be read:", error.what());
  }
  if (const Listening* listening = topics.Find(pushed->topicId))
    listening->topic->NotificationsReceived(pushed->notificationFrames);
  else
    Logger::InfoCh(
        kNotificationsChannel, "Got push message when not registered to any topic", TopicInLog(pushed->topicId));
}

Task<> NotificationManager::PollLoop() {
  for (;;) {
    if (Enabled && !topics.empty()) co_await DoPoll();
    co_await Wait(static_cast<float>(config.PollInterval.TotalSeconds()));
    co_await NextFrame();
  }
}

// Each period starts at the end of the last one that was answered.
Task<> NotificationManager::DoPoll() {
  const DateTime until = clock->Now();
  List<notifications::TopicPoll> polls;
  for (const auto& [id, listening] : topics)
    polls.Add(notifications::MakeTopicPoll(id, listening.pollFrom, until, config.MaxPollFetch));
  const Callback<const List<TopicNotifications>&> onPolled(this, [this, until](const List<TopicNotifications>& answer) {
    for (const TopicNotifications& polled : answer) {
      Listening* listening = topics.Find(polled.topicId);
      if (!listening) {
        Logger::WarnCh(kNotificationsChannel, "notifications for unexpected topic", TopicInLog(polled.topicId));
        continue;
      }
      listening->pollFrom = until;
      listening->topic->NotificationsReceived(polled.notificationFrames);
    }
  });
  co_await service->ExecuteTask(New<notifications::PollNotificationsCommand>(polls, onPolled));
}

}  // namespace lumaro
