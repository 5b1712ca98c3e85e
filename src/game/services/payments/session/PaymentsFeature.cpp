#include "game/services/payments/session/PaymentsFeature.h"

#include "core/prefs/PrefsStorage.h"
#include "core/time/Clock.h"
#include "engine/platform/PlatformServices.h"
#include "game/config/DeviceSettings.h"
#include "game/services/attribution/AttributionProvider.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/PaymentsFactory.h"
#include "game/services/payments/service/PaymentService.h"
#include "game/services/payments/session/PendingPurchases.h"
#include "game/services/payments/session/PurchaseClaims.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/payments/session/VantorPaymentsLifecycle.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

// None while the game reports purchases to the attribution service by itself.
static Ref<payments::IAttributionProvider> CreateAttribution(DiContainer& session) {
  if (!session.Resolve<logic::FeatureFlags>()->SendServerSidePaymentAttributionEvents()) return nullptr;
  return New<AttributionProvider>(PlatformServices::Current().attribution->InstallId());
}

static Ref<payments::PaymentSystem> CreatePaymentSystem(DiContainer& session) {
  const Ref<DeviceSettings> device = session.Resolve<DeviceSettings>();
  return payments::PaymentsFactory::Create(
      {.GamePayments = session.Resolve<VantorGamePayments>(),
       .Service = session.Resolve<payments::PaymentService>(),
       .Clock = session.Resolve<IClock>(),
       .Prefs = session.Resolve<IPrefsStorage>(),
       .TestSettings = session.Resolve<payments::PaymentsTestSettings>(),
       .Attribution = CreateAttribution(session),
       .Debug_RemoveAllSkus = device->DebugSettings_PaymentsNoSKUs.Value(),
       .Debug_BlockConnect = device->DebugSettings_PaymentsNeverConnect.Value()});
}

void PaymentsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<PaymentSystemStateEvent>>();
  session.Bind<Signal<IAPSystemInitialisedEvent>>();
  session.Bind<VantorGamePayments>();
  session.Bind<payments::PaymentsTestSettings>().FromMethod([](DiContainer& from) {
    return New<payments::PaymentsTestSettings>(from.Resolve<IPrefsStorage>());
  });
  session.Bind<payments::PaymentSystem>().FromMethod(CreatePaymentSystem);
  session.Bind<PendingPurchases>();
  session.Bind<PurchaseClaims>();
  session.Bind<RestoredIAPQueue>();
  session.Bind<VantorPaymentsLifecycle>();
}

}  // namespace lumaro
