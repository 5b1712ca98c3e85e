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

// Shows what a purchase in the shop has brought. The menus and a song each have their own.
class iPurchaseResultsHandler {
 public:
  virtual ~iPurchaseResultsHandler() = default;
  // `shopItem` is what was bought, and money flies from `currencySource`; either may be missing.
  virtual Task<> ShowRewardsTask(Ref<logic::IShopItem> shopItem, Ref<RectTransform> currencySource,
                                 Callback<> onComplete) = 0;
  // True: the player has something to do before he can buy it, and has been told.
  virtual bool HandleIssueWithUpcomingPurchase(const logic::LegacyShopItem& shopItem) = 0;
};

// During a song nothing is shown: it waits for the menus.
class RhythmGamePurchaseResultsHandler final : public Object, public iPurchaseResultsHandler {
 public:
  Task<> ShowRewardsTask(Ref<logic::IShopItem>, Ref<RectTransform>, Callback<> onComplete) override {
    if (onComplete) onComplete();
    co_return;
  }
  bool HandleIssueWithUpcomingPurchase(const logic::LegacyShopItem&) override { return false; }
};

}  // namespace lumaro
