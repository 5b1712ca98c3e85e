#include "game/services/attribution/AttributionFeature.h"

#include "game/config/AppConfig.h"
#include "game/services/attribution/AppAttributionDebug.h"
#include "game/services/attribution/AppsFlyerEventListener.h"
#include "game/services/attribution/AppsFlyerSetup.h"
#include "game/services/attribution/ExternalAppEventDispatcher.h"
#include "game/services/attribution/FirebaseController.h"
#include "game/services/attribution/GameAttributionManager.h"

namespace lumaro {

void AttributionFeature::BindBootstrap(DiContainer& bootstrap) {
  bootstrap.Bind<Signal<AppAttributionEvent>>();
  bootstrap.Bind<Signal<AppAttributionReceivedEvent>>();
  bootstrap.Bind<Signal<DeepLinkReceivedEvent>>();
  bootstrap.Bind<AppsFlyerEventListener>();
  bootstrap.Bind<DeepLinkManager>();
  bootstrap.Bind<AppAttributionManager>();
  bootstrap.Bind<AppAttributionDebug>();
}

void AttributionFeature::BindSession(DiContainer& session) {
  session.Bind<GameAttributionManager>();
  session.Bind<FirebaseController>();
  session.Bind<FirebaseAnalyticsController>();
  session.Bind<ExternalAppEventDispatcher>();
  if (AppConfig::APPSFLYER_ENABLED) session.Bind<AppsFlyerSetup>();
}

}  // namespace lumaro
