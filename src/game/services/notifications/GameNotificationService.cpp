#include "game/services/notifications/GameNotificationService.h"

#include "game/services/comms/CommsBootstrap.h"
#include "game/services/notifications/NotificationManager.h"
#include "game/services/notifications/NotificationService.h"
#include "model/common.notification.model.h"
#include "net/hub/GameClock.h"

namespace lumaro {

void GameNotificationService::OnInjected() {
  // The hub keeps the service, so it must not refer to the session.
  auto service = New<NotificationService>(&gameClock->ServerClock());
  comms->RegisterService(service);
  notificationService = service.get();
  notificationManager =
      New<NotificationManager>(coroutines.get(), NotificationConfiguration{}, service.get(), clock.get());
  notificationManager->Start();
}

void GameNotificationService::OnDiDestroyed() { notificationManager->Stop(); }

Ref<NotificationTopic> GameNotificationService::AddTopic(
    const std::string& topicId, TimeSpan historySpan, int maxHistorySize) {
  if (!startUpTime) startUpTime = clock->Now();
  return notificationManager->AddTopic(
      topicId, clock->Now() - TimeSpan::FromTicks(std::abs(historySpan.Ticks())), maxHistorySize);
}

void GameNotificationService::RemoveTopic(const std::string& topicId) { notificationManager->RemoveTopic(topicId); }

bool GameNotificationService::IsOfThisSession(
    const common::notification::model::Notification& notification, NotificationPeriod period) const {
  return period == NotificationPeriod::Live || notification.timestamp() > startUpTime;
}

void GameNotificationService::Handle(INotificationHandle& handle, const Ptr<Notification>& notification,
                                     NotificationTopic& topic, NotificationPeriod period) {
  const bool isLive = IsOfThisSession(*notification, period);
  handle.OnAdded(notification, topic, isLive ? NotificationPeriod::Live : NotificationPeriod::Historic);
}

}  // namespace lumaro
