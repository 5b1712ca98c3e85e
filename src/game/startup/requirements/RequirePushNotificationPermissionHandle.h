#pragma once
#include "core/time/Clock.h"
#include "game/startup/requirements/ClientRequirementHandles.h"

namespace lumaro {

class AskPushNotificationHandling;
class LumaroNotificationsService;

// Met when the player was not asked too recently or too often, and notifications are off (`shouldNeedPermission`) or
// on.
class RequirePushNotificationPermissionHandle final
    : public ClientRequirementHandle<config::RequirePushNotificationPermission> {
  bool IsMet(const config::RequirePushNotificationPermission& item) override;
  Inject<AskPushNotificationHandling> askPushNotificationHandling;
  Inject<IGameClock> gameClock;
  Inject<LumaroNotificationsService> notificationsService;
};

}  // namespace lumaro
