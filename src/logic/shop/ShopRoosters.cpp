#include "logic/shop/ShopRoosters.h"

#include "logic/profile/UserRoosters.h"
#include "logic/shop/ShopSystem.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

RoosterQuery LegacyShopSystemRoosters::GetNewItemId(const config::ShopItemTemplate& row) {
  return {Concat(UserRoosters::NewShopItems_Prefix, row.id)};
}
RoosterQuery LegacyShopSystemRoosters::GetNewItemClaimableId(const config::ShopItemTemplate& row) {
  return {Concat(UserRoosters::NewShopItemsClaimable_Prefix, row.id)};
}
int LegacyShopSystemRoosters::GetRoosterCountForNewItems() const {
  return roosters->SearchCount({UserRoosters::NewShopItems_Prefix, /*OpenEnded=*/true});
}
int LegacyShopSystemRoosters::GetRoosterCountForNewItemClaimable() const {
  return roosters->SearchCount({UserRoosters::NewShopItemsClaimable_Prefix, /*OpenEnded=*/true});
}

void LegacyShopSystemRoosters::Cmd_NewShopItemAdded(const config::ShopItemTemplate& added) {
  const config::ShopItemCollection* shelf = shop->FindShopItemInItemList(added);
  const config::ShopItemCollectionInfo* info = shelf ? shelf->CollectionInfo.get() : nullptr;
  if (info && info->ContributesToShopRooster) roosters->Cmd_Add(GetNewItemId(added));
  bool isFree = As<config::InGameCurrencyPurchasableTemplate>(added.PurchasableTemplate()) &&
                !Purchasables::GetCost(added.PurchasableTemplate());
  if (info && info->UnClaimedContributesToShopRooster && isFree) roosters->Cmd_Add(GetNewItemClaimableId(added));
}

void LegacyShopSystemRoosters::Cmd_ShopItemRemoved(const config::ShopItemTemplate& removed) {
  roosters->Cmd_MarkSeen(GetNewItemId(removed));
  roosters->Cmd_MarkSeen(GetNewItemClaimableId(removed));
}

void LegacyShopSystemRoosters::Cmd_UpdateRoosters(const ShopSystemItemsUpdatedEvent& changes) {
  for (const Ref<LegacyShopItem>& item : changes.ItemsRemoved) Cmd_ShopItemRemoved(*item->GetTemplate());
}

void LegacyShopSystemRoosters::Cmd_SanitiseRoosters() {
  std::vector<std::string> ids;
  for (auto& item : shop->GetCurrentShopItems()) ids.push_back(Concat(item->ItemTO().Template_id));
  roosters->Cmd_SanitiseRoosters(UserRoosters::NewShopItems_Prefix, ids);
  roosters->Cmd_SanitiseRoosters(UserRoosters::NewShopItemsClaimable_Prefix, ids);
}

// ---- Offers of the other parts

static const char* PrefixFor(ShopAlertType type) {
  switch (type) {
    case ShopAlertType::Bubble: return UserRoosters::Shop_BubbleAlert_Prefix;
    case ShopAlertType::FullScreen: return UserRoosters::Shop_FullScreenAlert_Prefix;
    case ShopAlertType::NA: break;
  }
  throw InvalidOperationError("Invalid alert type...");
}

bool ShopSubSystemRoosters::HasSeenRooster(const IShopItem& item) const {
  return roosters->Contains(UserRoosters::Shop_Rooster_Prefix, item.UniqueShopId());
}
std::string ShopSubSystemRoosters::GetRoosterStringFor(const IShopItem& item, ShopAlertType type) {
  return PrefixFor(type) + item.UniqueShopId();
}

bool ShopSubSystemRoosters::HaveSeenAlert(const IShopItem& item, ShopAlertType type) const {
  std::optional<DateTime> seen = roosters->GetSeenDate(PrefixFor(type), item.UniqueShopId()), end = item.ExpiryTime();
  TimeSpan lastCall = settings->TimeBeforeItemEndToShowOnHomescreen();
  if (!seen || !end || lastCall <= TimeSpan()) return seen.has_value();
  return *seen > *end - lastCall || time->Timestamp() < *end - lastCall;
}

void ShopSubSystemRoosters::Cmd_SanitizeRoostersAndAlerts(const std::vector<Ref<IShopItem>>& validItems) {
  std::vector<std::string> ids;
  for (auto& item : validItems) ids.push_back(item->UniqueShopId());
  roosters->Cmd_SanitiseDates(UserRoosters::Shop_FullScreenAlert_Prefix, ids);
  roosters->Cmd_SanitiseDates(UserRoosters::Shop_BubbleAlert_Prefix, ids);
  roosters->Cmd_SanitiseRoosters(UserRoosters::Shop_Rooster_Prefix, ids);
}

}  // namespace lumaro::logic
