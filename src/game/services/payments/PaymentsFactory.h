#pragma once
#include "core/prefs/PrefsStorage.h"
#include "game/services/payments/PaymentSystem.h"

namespace lumaro::payments {

class IAttributionProvider;
class PaymentService;
class PaymentsTestSettings;

// What a payment system is made from.
struct PaymentConfig {
  static PaymentConfig ClientValidated() { return {}; }  // receipts are accepted on the device
  static std::optional<PaymentConfig> ServerValidated(Ref<PaymentService> service);  // none without a service

  static payments::StoreType DefaultStoreType();  // the device's own store; the fake one only on a desktop

  Ref<PaymentService> Service{};
  payments::StoreType StoreType = DefaultStoreType();
  Ref<IGamePayments> GamePayments{};
  Ref<IClock> Clock{};
  Ref<IPrefsStorage> Prefs{};
  Ref<IAttributionProvider> Attribution{};
  Ref<PaymentsTestSettings> TestSettings{};                      // only in test mode
  bool Debug_RemoveAllSkus = false, Debug_BlockConnect = false;  // of the fake store
};

struct PaymentsFactory {
  // None, after a warning, if the store's plug-in is missing or the store cannot be made. Nothing is connected yet.
  static Ref<PaymentSystem> Create(const PaymentConfig& config);
};

}  // namespace lumaro::payments
