#include "game/frontend/shop/ShopScreenRoosters.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "game/frontend/shop/ShopSubSystemsFrontEnd.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/FreeGemsWithAd.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/features/ShopFlags.h"
#include "logic/profile/UserRoosters.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopRoosters.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro {

using logic::LegacyShopItem;

void ShopScreenRoosters::OnInjected() { helperEvent->Add(this, &ShopScreenRoosters::OnBuyShopItemComplete); }

void ShopScreenRoosters::VisitedShopTab() {
  userRoosters->SetSeen({logic::UserRoosters::NewShopItems_Prefix, /*openEnded=*/true});
}

void ShopScreenRoosters::OnBuyShopItemComplete(const BuyShopItemHelperEvent& event) {
  const auto* item = As<LegacyShopItem>(event.ShopItem);
  if (item && event.PurchaseComplete)
    userRoosters->SetSeen(logic::LegacyShopSystemRoosters::GetNewItemClaimableId(*item->GetTemplate()));
}

int ShopScreenRoosters::GetTabCount() const {
  if (!buyingStatusChecker->IsShopEnabled()) return 0;
  const int gems = GetShopTabFreeGemsRoosterCount();
  return gems > 0 ? gems : GetShopTabRoosterCounter() + subSystemsFrontEnd->GetShopTabRoosterCount();
}

bool ShopScreenRoosters::IsAdvertisedByBubble() const {
  // A beginner sees the badges, because the bubble does not come yet.
  if (!requirements->IsRequirementsMet(gameConfig->ShopSettings->mainMenuPopupsRequirement())) return false;
  return Exists(shopSystem->GetShopItemsWithAlertsToShow(), [](const Ref<LegacyShopItem>& item) {
    return item->GetTemplate()->showOnHomescreenBubble;
  });
}

int ShopScreenRoosters::GetShopTabRoosterCounter() const {
  if (IsAdvertisedByBubble()) return 0;
  const bool adWaits = Exists(shopSystem->GetCurrentShopItems(), [this](const Ref<LegacyShopItem>& item) {
    return freeGems->IsTheAdsItem(*item) && freeGems->CanBuyShopItemWithAd(*item);
  });
  return shopsSystemRoosters->GetRoosterCountForNewItems() + shopsSystemRoosters->GetRoosterCountForNewItemClaimable() +
         (adWaits ? 1 : 0);
}

int ShopScreenRoosters::GetShopTabFreeGemsRoosterCount() const {
  const config::BasePurchasableTemplate* present = gameConfig->ShopSettings->FreeGemsPurchasble();
  if (!present || !logic::ShopFlags(*featureFlags).FreeGemsRoosterEnabled() || !shopSubSystems->IsShopUnlocked())
    return 0;
  if (IsAdvertisedByBubble()) return 0;
  const Ref<LegacyShopItem> item = Find(shopSystem->GetCurrentShopItems(), [&](const Ref<LegacyShopItem>& each) {
    return each->GetPurchasable() == present;
  });
  if (!item) return 0;
  const int bought = item->ItemTO().TimesPurchased;
  const bool adHelpingCounts =
      freeGems->FreeGemsWithAdEnabled() && freeGems->HasCooledDown(*item) &&
      (userVideoAds->IsAllowedToCollectFreeGemsThisSession() || bought < 1);
  return std::max(0, item->GetTemplate()->MaximumPurchaseCount - bought - (adHelpingCounts ? 0 : 1));
}

}  // namespace lumaro
