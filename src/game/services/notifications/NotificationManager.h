#pragma once
#include "game/services/notifications/NotificationTopic.h"
#include "net/transport/Frames.h"

namespace lumaro {

struct NotificationConfiguration {
  enum class NotificationMode { Defunct_Polling, ServerPush };
  NotificationMode Mode = NotificationMode::ServerPush;
  TimeSpan ResubscribeOverlapTime = TimeSpan::FromSeconds(2);  // this time before an interruption is requested again
  TimeSpan SeenStatusRetention = TimeSpan::FromDays(14);
  TimeSpan PollInterval = TimeSpan::FromSeconds(5);  // only used for polling, like the next setting
  int MaxPollFetch = 50;
};

// Subscribes to topics on the server, and passes each push message to its topic. After an interruption of the
// connection, it requests the missed notifications. The service must be registered with its hub.
class NotificationManager : public Object {
 public:
  NotificationManager(Weak<ICoroutineRunner> runner, NotificationConfiguration configuration,
                      Weak<NotificationService> notificationService, Ref<IClock> clock);
  bool Enabled = true;
  void Start();
  void Stop();  // keeps the topics

  // Call this after the login. Without historyFrom, the history starts now. An existing topic is returned unchanged.
  Ref<NotificationTopic> AddTopic(const std::string& topicId, std::optional<DateTime> historyFrom = {},
                                  int maxHistorySize = 50, std::optional<DateTime> syncedAt = {});
  void RemoveTopic(const std::string& topicId);

 private:
  struct Listening {
    Ref<NotificationTopic> topic;
    DateTime pollFrom;
  };
  bool IsPushed() const { return config.Mode == NotificationConfiguration::NotificationMode::ServerPush; }
  void DoStart();
  void Resubscribe(DateTime lastConnectedTime);
  void NetworkOnOnPushMessageReceived(const net::NetworkResponse& networkResponse);
  Task<> PollLoop();
  Task<> DoPoll();

  const Weak<ICoroutineRunner> runner;
  const NotificationConfiguration config;
  const Weak<NotificationService> service;
  const Ref<IClock> clock;
  Ref<LocalStorageNotificationTracking> notificationTracking;
  OrderedMap<std::string, Listening> topics;
  TaskHandle pollLoop;
};

}  // namespace lumaro
