#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "model/config/requirements.fwd.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class AskPushNotificationHandling;
class LumaroNotificationsService;

// Met when notifications are off (with `shouldNeedPermission`) or on (without it). The player must also not have been
// asked too often or too recently.
class RequirePushNotificationPermissionHandle final
    : public ClientRequirementHandle<config::RequirePushNotificationPermission> {
  bool IsMet(const config::RequirePushNotificationPermission& item) override;
  Inject<AskPushNotificationHandling> askPushNotificationHandling;
  Inject<IGameClock> gameClock;
  Inject<LumaroNotificationsService> notificationsService;
};

}  // namespace lumaro
