#pragma once
#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro::payments {
class PaymentSystem;
}

namespace lumaro {

// Says whether purchases are possible now, and whether the player can pay with real money.
class BuyingStatusChecker final : public Object {
 public:
  bool IsShopEnabled() const;
  bool IsShopIAPsEnabled() const;
  bool IsPaymentsSystemReady() const;  // true when the store has sent its prices
  bool CanBuyInStore() const { return IsShopEnabled() && IsShopIAPsEnabled() && IsPaymentsSystemReady(); }

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<payments::PaymentSystem> paymentSystem;
};

}  // namespace lumaro
