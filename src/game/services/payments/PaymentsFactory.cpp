#include "game/services/payments/PaymentsFactory.h"

#include "engine/app/PlatformServices.h"
#include "game/services/payments/IAPLog.h"
#include "game/services/payments/service/LocalPurchaseInventory.h"
#include "game/services/payments/service/PaymentService.h"
#include "game/services/payments/service/ServerPurchaseInventory.h"
#include "game/services/payments/stores/AndroidNativeImplementation.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/services/payments/stores/iOSPaymentsPlatform.h"
#include "game/services/payments/testmode/TestDelegates.h"

namespace lumaro::payments {

std::optional<PaymentConfig> PaymentConfig::ServerValidated(Ref<PaymentService> service) {
  if (service) return PaymentConfig{.Service = std::move(service)};
  IAPLog::Warn(PaymentResponseCode::PaymentsNotConfiguredCorrectly,
               "The payment service comms is missing, can't create a server validated payments system. Use either "
               "ClientValidation or provide a PaymentService via QVComms.");
  return {};
}

StoreType PaymentConfig::DefaultStoreType() {
  const engine::DeviceKind device = engine::PlatformServices::Current().device;
  if (device == engine::DeviceKind::Desktop) return StoreType::FakeStore;
  return device == engine::DeviceKind::iOS ? StoreType::AppStore : StoreType::GooglePlay;
}

static Ref<IPaymentsPlatform> CreatePlatform(const PaymentConfig& config) {
  const engine::PlatformServices& plugins = engine::PlatformServices::Current();
  const bool isFakeForced = config.TestSettings && config.TestSettings->FakeStore;
  const StoreType store = isFakeForced ? StoreType::FakeStore : config.StoreType;
  if (config.PlatformFactory) return config.PlatformFactory(config, store);
  if (store == StoreType::GooglePlay)
    return New<AndroidPaymentsPlatform>(std::make_shared<AndroidNativeImplementation>(plugins.java));
  if (store == StoreType::AppStore) return New<iOSPaymentsPlatform>(plugins.appStore);
  if (store != StoreType::FakeStore) throw Error(Concat("Unsupported StoreType ", EnumName(store)));
  auto fake = New<EnginePaymentsPlatform>(config.Prefs, config.Clock);
  fake->Debug_RemoveAllSkus = config.Debug_RemoveAllSkus;
  fake->Debug_BlockConnect = config.Debug_BlockConnect;
  return fake;
}

static Ref<IPurchaseInventory> CreateInventory(const PaymentConfig& config, StoreType store) {
  if (config.PurchaseInventoryFactory) return config.PurchaseInventoryFactory(config, store);
  if (!config.Service) return New<LocalPurchaseInventory>(config.GamePayments, config.Prefs, config.Clock);
  return New<ServerPurchaseInventory>(
      ServerPurchaseInventory::Parts{config.Service, store, config.GamePayments, config.Attribution, config.Clock});
}

static Ref<PaymentSystem> CreateSystem(const PaymentConfig& config) {
  const Ref<IPaymentsPlatform> platform = CreatePlatform(config);
  Ref<ISkuStorage> skuStorage = config.SkuStorage;
  if (!skuStorage) skuStorage = New<InMemorySkuStorage>();
  const PaymentSystem::Parts parts{
      config.GamePayments, platform, CreateInventory(config, platform->StoreType()), skuStorage, config.Clock};
  if (config.TestSettings) return New<PaymentSystemTestDelegate>(parts, config.TestSettings);
  return New<PaymentSystem>(parts);
}

Ref<PaymentSystem> PaymentsFactory::Create(const PaymentConfig& config) {
  IAPLog::Init();
  if (!config.GamePayments) {
    IAPLog::Warn(PaymentResponseCode::PaymentsNotConfiguredCorrectly,
                 "The payment service needs an IGamePayments to provide the mapping of game to sku products.");
    return nullptr;
  }
  try {
    return CreateSystem(config);
  } catch (const Error& error) {
    const bool isClassMissing = std::string_view(error.what()).find("ClassNotFound") != std::string_view::npos;
    const char* hint =
        isClassMissing ? " On Android the billing library and the payments plug-in must be in the build." : "";
    IAPLog::Warn(
        PaymentResponseCode::PaymentsSetupFailure, "Failed to create payments system.", hint, " ", error.what());
    return nullptr;
  }
}

}  // namespace lumaro::payments
