#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

namespace logic {
class IShopItem;
class LegacyShopItem;
}  // namespace logic

struct BuyShopItemHelperEvent {
  Ref<logic::IShopItem> ShopItem;
  bool PurchaseComplete = false;
};

// Presents the results of a purchase in the shop. The menus and the rhythm game each have their own implementation.
class iPurchaseResultsHandler {
 public:
  virtual ~iPurchaseResultsHandler() = default;
  // `shopItem` is the purchased item. Currencies fly from `currencySource`. Both can be null.
  virtual Task<> ShowRewardsTask(Ref<logic::IShopItem> shopItem, Ref<RectTransform> currencySource,
                                 Callback<> onComplete) = 0;
  // Returns true if the player must do something else before buying the item. Then the player has been told.
  virtual bool HandleIssueWithUpcomingPurchase(const logic::LegacyShopItem& shopItem) = 0;
};

// Shows nothing during a song. The menus present the results later.
class RhythmGamePurchaseResultsHandler final : public Object, public iPurchaseResultsHandler {
 public:
  Task<> ShowRewardsTask(Ref<logic::IShopItem>, Ref<RectTransform>, Callback<> onComplete) override {
    if (onComplete) onComplete();
    co_return;
  }
  bool HandleIssueWithUpcomingPurchase(const logic::LegacyShopItem&) override { return false; }
};

}  // namespace lumaro
