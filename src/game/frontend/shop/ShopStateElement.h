#pragma once
#include "game/frontend/shop/buying/BuyingStatusChecker.h"

namespace lumaro {

enum class ShopAvailability { PaymentsReady, ShopEnabled, ShopIAPsEnabled };

// Shows parts of the shop screen only if the shop is enabled, or if purchases with real money are possible.
class ShopStateElement final : public TypedFlowMultiToggle<ShopAvailability> {
 public:
  using State = ShopAvailability;

  void Init() {
    SetStateActive(State::PaymentsReady, buyingStatusChecker->IsPaymentsSystemReady());
    SetStateActive(State::ShopEnabled, buyingStatusChecker->IsShopEnabled());
    SetStateActive(State::ShopIAPsEnabled, buyingStatusChecker->IsShopIAPsEnabled());
  }
  void OnInjected() override { Init(); }

  using Authored = Fields<TypedFlowMultiToggle<ShopAvailability>>;

 private:
  Inject<BuyingStatusChecker> buyingStatusChecker;
};

}  // namespace lumaro
