#include "game/frontend/events/totaliser/TotaliserEvent_BoostBundleDialog.h"

#include "game/frontend/events/totaliser/ShopItemElement_TotaliserEventBooster.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/shop/offers/EventShops.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

void TotaliserEvent_BoostBundleDialog::Setup(
    logic::LiveOpsTotaliserEvent& event, const Ref<logic::EventShopItem>& item, bool backAvailable) {
  SetEvent(event);
  state->SetStateActive("backAvailable", backAvailable);
  shopItemElement->AutoTryShowRooster = false;
  shopItemElement->Populate(item);
  Cast<ShopItemElement_TotaliserEventBooster>(shopItemElement)->onPurchased = {
      this, [this] {
        if (CanClose()) Close();
      }};
}

bool TotaliserEvent_BoostBundleDialog::IsOutOfTime() const {
  return time->Timestamp() >= shopItemElement->BaseShopItem()->ExpiryTime();
}

}  // namespace lumaro
