/*
 * Binds the ad signals to the app and the ad services to the session, where starting without
 * consent is also tied to its command.
 */
#include "game/services/ads/AdsFeature.h"

#include "game/services/ads/AdTotaliserClient.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/StandInAdCard.h"
#include "game/services/ads/StartVideoAds.h"
#include "game/services/ads/VideoAdController.h"
#include "game/services/ads/VideoAdShowHelper.h"

namespace lumaro {

void AdsFeature::BindApp(DiContainer& app) {
  app.Bind<Signal<VideoAdShownEvent>>();
  // LumaroVideoAdController, bound per session, has this signal injected, so it must be bound
  // before that controller is created.
  app.Bind<Signal<VideoAdDepletedEvent>>();
  app.Bind<Signal<VideoAdPaidRevenueEvent>>();
}

void AdsFeature::BindSession(DiContainer& session) {
  session.Bind<VideoAdController>();
  session.Bind<LumaroVideoAdController>();
  session.Bind<VideoAdShowHelper>();
  session.Bind<AdTotaliserClient>();
  BindCommand<Signal<InitialiseVideoAdsWithoutConsentEvent>, InitialiseVideoAdsWithoutConsentCommand>(session);
}

void AdsFeature::RegisterTypes() { RegisterComponents<StandInAdCard>(); }

}  // namespace lumaro
