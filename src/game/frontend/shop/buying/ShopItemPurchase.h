#pragma once
#include "core/tasks/Waiting.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"

namespace lumaro {

class BaseShopItemElement;

// One purchase of a shop item, from the tap on its price until the item's dialog has closed. BaseShopItemElement runs
// it. The screen that contains the element gets it at the tap:
//   element->OnBuying = {this, [this](const Ref<ShopItemPurchase>& purchase) { RunToTheEnd(Follow(purchase)); }};
struct ShopItemPurchase final : Object {
  explicit ShopItemPurchase(Weak<BaseShopItemElement> element) : Element(std::move(element)) {}

  const Weak<BaseShopItemElement> Element;  // the shop can be rebuilt during the purchase
  // Called after a success, before the rewards are presented. After a payment, the store's loading screen still covers
  // the element.
  Callback<> OnBought;
  Completion<PurchaseResultV2> Ended;  // set after a failure, too. The screen can have closed meanwhile

  // Until the end, the element stays as it was, and afterwards if its dialog closes. A list without the new song would
  // tell which one is in the box.
  bool KeepsDisplay() const { return !Ended.Done() || closesDialog; }

  bool wasResultShown = false;
  bool closesDialog = false;
};

}  // namespace lumaro
