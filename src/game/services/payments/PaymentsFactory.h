#pragma once
#include "game/services/payments/PaymentSystem.h"

namespace lumaro::payments {

class IAndroidNativeInterface;
class IAttributionProvider;
class IiOSNativeInterface;
class PaymentService;
class PaymentsTestSettings;

struct PaymentConfig {
  Ref<IGamePayments> GamePayments;
  Ref<PaymentService> Service;
  Ref<IClock> Clock;
  Ref<IPrefsStorage> Prefs;
  Ref<PaymentsTestSettings> TestSettings;
  Ref<IAttributionProvider> Attribution{};
  // A phone's app brings one of these. With neither, the store is the fake one.
  std::shared_ptr<IAndroidNativeInterface> GooglePlay{};
  std::shared_ptr<IiOSNativeInterface> AppStore{};
  bool Debug_RemoveAllSkus = false, Debug_BlockConnect = false;  // of the fake store
};

struct PaymentsFactory {
  static Ref<PaymentSystem> Create(const PaymentConfig& config);  // nothing is connected yet
};

}  // namespace lumaro::payments
