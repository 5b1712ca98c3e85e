#include "game/services/payments/PaymentsFactory.h"

#include "game/services/payments/service/PaymentService.h"
#include "game/services/payments/service/ServerPurchaseInventory.h"
#include "game/services/payments/stores/AndroidPaymentsPlatform.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/services/payments/stores/iOSPaymentsPlatform.h"
#include "game/services/payments/testmode/TestDelegates.h"

namespace lumaro::payments {

static Ref<IPaymentsPlatform> CreatePlatform(const PaymentConfig& config) {
  const bool isFakeForced = config.TestSettings->IsTestEnabled() && config.TestSettings->FakeStore;
  if (config.GooglePlay && !isFakeForced) return New<AndroidPaymentsPlatform>(config.GooglePlay);
  if (config.AppStore && !isFakeForced) return New<iOSPaymentsPlatform>(config.AppStore);
  auto fake = New<EnginePaymentsPlatform>(config.Prefs, config.Clock);
  fake->Debug_RemoveAllSkus = config.Debug_RemoveAllSkus;
  fake->Debug_BlockConnect = config.Debug_BlockConnect;
  return fake;
}

Ref<PaymentSystem> PaymentsFactory::Create(const PaymentConfig& config) {
  const Ref<IPaymentsPlatform> platform = CreatePlatform(config);
  auto inventory = New<ServerPurchaseInventory>(ServerPurchaseInventory::Parts{
      config.Service, platform->StoreType(), config.GamePayments, config.Attribution, config.Clock, config.Prefs});
  const PaymentSystem::Parts parts{config.GamePayments, platform, inventory, New<InMemorySkuStorage>(), config.Clock};
  if (config.TestSettings->IsTestEnabled()) return New<PaymentSystemTestDelegate>(parts, config.TestSettings);
  return New<PaymentSystem>(parts);
}

}  // namespace lumaro::payments
