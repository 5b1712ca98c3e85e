#include "game/frontend/shop/buying/BuyingStatusChecker.h"

#include "game/services/payments/PaymentSystem.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

bool BuyingStatusChecker::IsShopEnabled() const {
  return gameConfig->ShopSettings && featureFlags->IsEnabled(gameConfig->ShopSettings->ShopEnabled);
}

bool BuyingStatusChecker::IsShopIAPsEnabled() const {
  return gameConfig->ShopSettings && featureFlags->IsEnabled(gameConfig->ShopSettings->ShopIAPsEnabled) &&
         featureFlags->PaymentsSystemEnabled();
}

bool BuyingStatusChecker::IsPaymentsSystemReady() const { return paymentSystem->IsReady(); }

}  // namespace lumaro
