#pragma once
#include "core/injection/DiInjector.h"
#include "game/services/notifications/NotificationHandle.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class CommsBootstrap;
class NotificationManager;

// The game's topics on the server. For each notification, it creates a handle of the class that is registered for its
// kind.
//   service->RegisterHandler<Nudge_Notification, Nudge_NotificationHandle>(*service->AddTopic("playerfriends_me"));
class GameNotificationService final : public Object, public IDiDestroyedHandler {
 public:
  // Without historySpan, the history starts now.
  Ref<NotificationTopic> AddTopic(const std::string& topicId, TimeSpan historySpan = {}, int maxHistorySize = 50);
  void RemoveTopic(const std::string& topicId);
  const Weak<NotificationService>& Service() const { return notificationService; }
  // Also true for what happened shortly before the subscription to its topic.
  bool IsOfThisSession(const common::notification::model::Notification& notification, NotificationPeriod period) const;

  template <class TNotificationTO, class THandle> void RegisterHandler(NotificationTopic& topic) {
    topic.OnReceived<TNotificationTO>(
        {this, [this, from = Weak<NotificationTopic>(&topic)](
                   NotificationPeriod period, const Ptr<TNotificationTO>& notification) {
           Handle(*injector->CreateInstance<THandle>(), notification, *from, period);
         }});
  }

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void Handle(INotificationHandle& handle, const Ptr<Notification>& notification, NotificationTopic& topic,
              NotificationPeriod period);

  Inject<CommsBootstrap> comms;
  Inject<IGameClock> gameClock;
  Inject<DiInjector> injector;
  Inject<IClock> clock;
  Inject<ICoroutineRunner> coroutines;

  Weak<NotificationService> notificationService;
  Ref<NotificationManager> notificationManager;
  // Set by the first topic; later notifications count as live, even if they come from a history.
  std::optional<DateTime> startUpTime;
};

}  // namespace lumaro
