#include "game/frontend/shop/items/SongOfferElements.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/text/Lang.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/offers/FeaturedSongSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.commands/shop.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

void ShopItemElement_FeaturedSong::Refresh() {
  auto& item = Item<logic::FeaturedSongShopItem>();
  const logic::ShopPurchaseDataWrapper purchase = item.PurchaseDataWrapper();
  SetBeatmaps({item.Beatmap.get()});
  SetExpiryTime(item.ExpiryTime());
  if (purchase.Payload())
    SetHardGateDuration(logic::BaseRewardTOExtensions::GetUnlimitedPlayDuration(
        featuredSongSystem->GetRewards(*purchase.Payload())->Rewards));
  SetCost(purchase);
  const bool isOwned = userBeatmaps->IsOwned(item.Beatmap.get());
  SetState("song owned", isOwned);
  if (isOwned) SetBuyButtonsInteractable(false);
}

assets::EngineAsset* ShopItemElement_FeaturedSong::DetailsDialog() const {
  return gameConfig->ShopSettings->FeaturedSongSettings->itemDetailsPrefab();
}

bool ShopItemElement_FeaturedSong::CanOpenDetailsNow() const {
  return !BaseShopItem()->PurchaseDataWrapper().IsIAP() || buyingStatusChecker->IsPaymentsSystemReady();
}

void ShopItemElement_ThemedBox::Refresh() {
  const config::ShopThemedBoxTemplate& box = *Item<logic::ThemedBoxShopItem>().Template;
  SetImage(box.shopImage());
  SetTitle(Lang::Tran(box.name()));
  SetTotalSongPullCount(box.pickCount);
  SetCost(box.cost);
  SetExpiryTime(BaseShopItem()->ExpiryTime());
  SetBeatmaps(themedBoxesSystem->GetAllBeatmapsInBundle(box));
  SetHardGateDuration(box.extraRewards);
}

Task<PurchaseResultV2> ShopItemElement_ThemedBox::Buy() {
  const Ptr<config::ShopThemedBoxTemplate> box = Item<logic::ThemedBoxShopItem>().Template;
  auto isThisBox = [&](const Ref<logic::ThemedBoxShopItem>& offered) { return offered->Template == box; };
  if (!Exists(themedBoxesSystem->GetShopItemsNow(), isThisBox))
    co_return PurchaseResultV2{PurchaseResultState::Fail_NoLongerForSale};
  auto audit = New<vantor::commands::BuyShopThemedBox_VexorAudit>(gameConfig->Root());
  audit->themeBox_id = box->id;
  co_return co_await BuyWithCommand(box->cost, audit);
}

assets::EngineAsset* ShopItemElement_ThemedBox::DetailsDialog() const {
  return gameConfig->ShopSettings->ThemeBoxSettings->shopDetailsDialogPrefab();
}

}  // namespace lumaro
