#pragma once
#include "game/services/notifications/NotificationTopic.h"
#include "net/transport/Frames.h"

namespace lumaro {

struct NotificationConfiguration {
  enum class NotificationMode { Defunct_Polling, ServerPush };
  NotificationMode Mode = NotificationMode::ServerPush;
  TimeSpan ResubscribeOverlapTime = TimeSpan::FromSeconds(2);  // asked for again after a gap in the connection
  TimeSpan SeenStatusRetention = TimeSpan::FromDays(14);
  TimeSpan PollInterval = TimeSpan::FromSeconds(5);  // these two only for polling
  int MaxPollFetch = 50;
};

// Listens to topics of the server for the game: subscribes, brings each push to its topic, and after a gap in the
// connection fetches what was missed. The service must be registered with its hub.
class NotificationManager : public Object {
 public:
  NotificationManager(Weak<ICoroutineRunner> runner, NotificationConfiguration configuration,
                      Weak<NotificationService> notificationService, Ref<IClock> clock);
  bool Enabled = true;
  void Start();
  void Stop();  // the topics stay

  // After the login. History is from now unless it says otherwise; a topic that is there is returned as it is.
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
  void Deliver(const TopicNotifications& notifications);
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
