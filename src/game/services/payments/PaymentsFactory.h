#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/services/payments/PaymentSystem.h"

namespace lumaro::payments {

class IAttributionProvider;
class PaymentService;
class PaymentsTestSettings;

// The settings for creating a payment system.
struct PaymentConfig {
  static PaymentConfig ClientValidated() { return {}; }  // receipts are accepted on the device
  static std::optional<PaymentConfig> ServerValidated(Ref<PaymentService> service);  // nullopt without a service

  static payments::StoreType DefaultStoreType();  // the device's own store; only a desktop uses the simulated one

  Ref<PaymentService> Service{};
  payments::StoreType StoreType = DefaultStoreType();
  Ref<IGamePayments> GamePayments{};
  Ref<IClock> Clock{};
  Ref<IPrefsStorage> Prefs{};
  Ref<IAttributionProvider> Attribution{};
  Ref<ISkuStorage> SkuStorage{};             // if it is not set, the prices are kept in memory only
  Ref<PaymentsTestSettings> TestSettings{};  // only in test mode
  // A game can create a store and a list of purchases of its own. If these are not set, the factory chooses them.
  std::function<Ref<IPaymentsPlatform>(const PaymentConfig&, payments::StoreType)> PlatformFactory{};
  std::function<Ref<IPurchaseInventory>(const PaymentConfig&, payments::StoreType)> PurchaseInventoryFactory{};
  bool Debug_RemoveAllSkus = false, Debug_BlockConnect = false;  // settings of the simulated store
};

struct PaymentsFactory {
  // Returns null, with a warning, if the store's plug-in is missing or the store cannot be created. It does not connect
  // to the store yet.
  static Ref<PaymentSystem> Create(const PaymentConfig& config);
};

}  // namespace lumaro::payments
