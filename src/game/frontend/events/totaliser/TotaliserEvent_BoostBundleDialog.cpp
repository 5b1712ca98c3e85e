#include "game/frontend/events/totaliser/TotaliserEvent_BoostBundleDialog.h"

#include "game/frontend/events/totaliser/ShopItemElement_TotaliserEventBooster.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/shop/offers/EventShops.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

void TotaliserEvent_BoostBundleDialog::Setup(
    logic::LiveOpsTotaliserEvent& event, const Ref<logic::EventShopItem>& item, bool backAvailable) {
  SetEvent(event);
  boostShopItem = item;
  state->SetStateActive("backAvailable", backAvailable);
  shopItemElement->AutoTryShowRooster = false;
  shopItemElement->Populate(item);
  Cast<ShopItemElement_TotaliserEventBooster>(shopItemElement)->onPurchased = {
      this, [this] {
        if (CanClose()) Close();
      }};
}

void TotaliserEvent_BoostBundleDialog::OnUpdate() {
  if (!boostShopItem) return;
  const int most = EventAs<logic::LiveOpsTotaliserEvent>().Template().boosterShopMaxPurchases;
  const bool isOver = boostShopItem->HasExpired();
  const bool isSoldOut = most > 0 && boostShopItem->GetNumberOfPurchases() >= most;
  state->SetStateActive("bundleAvailable", !isOver && !isSoldOut);
  state->SetStateActive("bundleUnavailable", !isOver && isSoldOut);
  state->SetStateActive("bundleEventEnding", isOver);
}

}  // namespace lumaro
