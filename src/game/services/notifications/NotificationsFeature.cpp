#include "game/services/notifications/NotificationsFeature.h"

#include "game/services/notifications/device/AskPushNotificationHandling.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"
#include "game/services/notifications/schedulers/TimedRegionNotificationUtils.h"

namespace lumaro {

void NotificationsFeature::BindSession(DiContainer& session) {
  session.Bind<TimedRegionNotificationUtils>();
  session.Bind<LumaroNotificationsService>();
  session.Bind<AskPushNotificationHandling>();
}

}  // namespace lumaro
