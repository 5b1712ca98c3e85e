#include "game/services/analytics/AnalyticsFeature.h"

#include "game/config/AppConfig.h"
#include "game/services/analytics/AnalyticContext.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/analytics/VantorFrontendAnalytics.h"
#include "game/services/analytics/VantorPaymentAnalytics.h"
#include "game/services/analytics/VantorSessionAnalytics.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

void AnalyticsFeature::BindApp(DiContainer& app) {
  app.Bind<AnalyticsLoggerManager>();
  app.Bind<AnalyticContext>().FromInstanceInjected(
      New<AnalyticContext>(VantorAppAnalytics::AppId(), AppConfig::APP_VERSION));
  app.Bind<Analytics>()
      .FromMethod([](DiContainer& from) {
        return New<Analytics>(from.Resolve<AnalyticContext>(), from.Resolve<AnalyticsLoggerManager>());
      })
      .And<IAnalytics>();
  app.Bind<VantorAppAnalytics>();
  app.Bind<VantorPaymentAnalytics>().Lazy();
}

void AnalyticsFeature::BindSession(DiContainer& session) { session.Bind<VantorSessionAnalytics>(); }

void AnalyticsFeature::BindFrontend(DiContainer& frontend) {
  if (frontend.Parent()->Resolve<logic::FeatureFlags>()->FrontendPerformanceAnalytics())
    frontend.Bind<VantorFrontendAnalytics>();
}

}  // namespace lumaro
