#include "game/services/payments/session/PaymentsFeature.h"

#include "core/storage/PrefsStorage.h"
#include "core/time/Clock.h"
#include "engine/app/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/PaymentsFactory.h"
#include "game/services/payments/service/PaymentService.h"
#include "game/services/payments/session/AttributionProvider.h"
#include "game/services/payments/session/PendingPurchases.h"
#include "game/services/payments/session/PurchaseClaims.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/payments/session/VantorPaymentsLifecycle.h"
#include "game/services/payments/stores/StandInStoreCard.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

// Returns null if the game itself reports purchases to the attribution service.
static Ref<payments::IAttributionProvider> CreateAttribution(DiContainer& session) {
  if (!session.Resolve<logic::FeatureFlags>()->SendServerSidePaymentAttributionEvents()) return nullptr;
  return New<AttributionProvider>(PlatformServices::Current().attribution->InstallId());
}

static Ref<payments::PaymentSystem> CreatePaymentSystem(DiContainer& session) {
  using payments::PaymentConfig;
  const Ref<DeveloperSettings> device = session.Resolve<DeveloperSettings>();
  const Ref<payments::PaymentService> service = session.Resolve<payments::PaymentService>();
  const Ref<payments::PaymentsTestSettings> testSettings = session.Resolve<payments::PaymentsTestSettings>();

  PaymentConfig config =
      service->IsMocked() ? PaymentConfig::ClientValidated() : PaymentConfig::ServerValidated(service).value();
  config.GamePayments = session.Resolve<VantorGamePayments>();
  config.Clock = session.Resolve<IClock>();
  config.Prefs = session.Resolve<IPrefsStorage>();
  config.Attribution = CreateAttribution(session);
  if (AppConfig::DEBUG() && testSettings->IsTestEnabled()) config.TestSettings = testSettings;
  config.Debug_RemoveAllSkus = device->DebugSettings_PaymentsNoSKUs.Value();
  config.Debug_BlockConnect = device->DebugSettings_PaymentsNeverConnect.Value();
  if (Ref<payments::PaymentSystem> system = payments::PaymentsFactory::Create(config)) return system;

  Logger::WarnCh("Game", "PaymentSystem Not Available.");
  // Without a store, the system is never ready, and the shop sells nothing for real money.
  return New<payments::PaymentSystem>(payments::PaymentSystem::Parts{});
}

void PaymentsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<PaymentSystemStateEvent>>();
  session.Bind<Signal<IAPSystemInitialisedEvent>>();
  session.Bind<Signal<IAPProductsClaimedEvent>>();
  session.Bind<VantorGamePayments>();
  session.Bind<payments::PaymentsTestSettings>().FromMethod([](DiContainer& from) {
    return New<payments::PaymentsTestSettings>(from.Resolve<IPrefsStorage>());
  });
  session.Bind<payments::PaymentSystem>().FromMethod(CreatePaymentSystem).Lazy();
  session.Bind<PendingPurchases>();
  session.Bind<PurchaseClaims>();
  session.Bind<RestoredIAPQueue>();
  session.Bind<VantorPaymentsLifecycle>();
}

void PaymentsFeature::RegisterTypes() { RegisterComponents<StandInStoreCard>(); }

}  // namespace lumaro
