#pragma once
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro::payments {
class PaymentSystem;
}

namespace lumaro {

// Whether anything can be bought now, and whether also for money.
class BuyingStatusChecker final : public Object {
 public:
  bool IsShopEnabled() const;
  bool IsShopIAPsEnabled() const;
  bool IsPaymentsSystemReady() const;  // the store has told its prices
  bool CanBuyInStore() const { return IsShopEnabled() && IsShopIAPsEnabled() && IsPaymentsSystemReady(); }

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<payments::PaymentSystem> paymentSystem;
};

}  // namespace lumaro
