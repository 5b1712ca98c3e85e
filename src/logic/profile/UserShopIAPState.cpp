#include "logic/profile/UserShopIAPState.h"

#include "logic/features/ShopFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static UserShopIAPState::Item* Find(const List<UserShopIAPState::Item>& items, auto isIt) {
  for (UserShopIAPState::Item& item : items)
    if (isIt(item)) return &item;
  return nullptr;
}

UserShopIAPState::Item* UserShopIAPState::GetForShopItem(const config::ShopItemTemplate* row) const {
  return Find(Items(), [&](auto& item) { return row && item.IAPPurchasingShopItem_id == row->id; });
}
UserShopIAPState::Item* UserShopIAPState::GetForIAPPurchaseProduct(std::string_view productId) const {
  return Find(Items(), [&](auto& item) { return item.IAPProductId == productId; });
}
UserShopIAPState::Item* UserShopIAPState::GetForSkuTemplate(const payment::config::IAPSkuTemplate* sku) const {
  return Find(Items(), [&](auto& item) {
    const config::IAPTemplate* product = gameConfig->GetIAPTemplateById(item.IAPProductId);
    return sku && product && product->iapSku() == sku;
  });
}

static std::vector<config::BeatmapTemplate*> SongsOfPendingReward(model::BaseRewardTO& reward) {
  if (const auto* song = As<model::BeatmapRewardTO>(&reward)) return {song->Beatmap()};
  if (const auto* box = BaseRewardTOExtensions::GetFilledBox(reward)) return box->beatmapSelection->beatmaps();
  if (const auto* featured = As<model::FeaturedSongRewardTO>(&reward); featured && featured->BeatmapSelection)
    return featured->BeatmapSelection->beatmaps();
  return {};
}

std::vector<config::BeatmapTemplate*> UserShopIAPState::GetBeatmapsFromPendingIAPs() const {
  std::vector<config::BeatmapTemplate*> songs;
  for (const Item& item : Items()) {
    if (!item.IAPPurchasingPreCalculatedRewards) continue;
    for (model::BaseRewardTO& reward : item.IAPPurchasingPreCalculatedRewards->Rewards)
      std::ranges::copy(SongsOfPendingReward(reward), std::back_inserter(songs));
  }
  return songs;
}

void UserShopIAPState::RemoveWhere(auto isUnwanted, auto tell) {
  for (std::size_t i = 0; i < Items().size();) {
    Ptr<Item> item = &Items()[i];
    if (!isUnwanted(*item)) {
      ++i;
      continue;
    }
    data->stateItems.RemoveAt(i);
    tell(item);
  }
  purchases->InvalidateBeatmapRewardCache();
}

bool UserShopIAPState::Cmd_UpdateState(config::ShopItemTemplate& row, Ptr<model::BaseRewardCollectionTO> rewards) {
  const auto* purchasable = As<config::IAPPurchasableTemplate>(row.PurchasableTemplate());
  if (GetForShopItem(&row) || !purchasable || !purchasable->IAPTemplate()) return false;
  auto item = New<Item>(data->Root());
  item->set_IAPPurchasingShopItem(&row);
  item->IAPPurchasingPreCalculatedRewards = std::move(rewards);
  item->IAPProductId = purchasable->IAPTemplate()->id;
  item->set_DateCreated(time->Timestamp());
  data->stateItems.Add(item);
  RemoveIfHitMaximumCountInProfile();
  purchases->InvalidateBeatmapRewardCache();
  return true;
}

// Removes entries with currencies first. They can be replaced later, but songs and boxes cannot.
void UserShopIAPState::RemoveIfHitMaximumCountInProfile() {
  int most = gameConfig->ShopSettings ? gameConfig->ShopSettings->ShopIAPStateItemMaximumCount : 0;
  if (most == 0 || int(Items().size()) <= most) return;
  const Item* onlyMoney = Find(Items(), [](auto& item) {
    return !item.IAPPurchasingPreCalculatedRewards ||
           !AnyOf(item.IAPPurchasingPreCalculatedRewards->Rewards, [](auto& reward) {
             return !As<model::CurrencyRewardTO>(&reward);
           });
  });
  data->stateItems.Remove(onlyMoney ? *onlyMoney : Items()[0]);
}

void UserShopIAPState::Cmd_IAP_Claimed(std::string_view productId) {
  if (!GetForIAPPurchaseProduct(productId))
    Logger::LogCh(
        "ShopIAPStateClientSystem",
        "Claimed an IAP but didn't remove it from the OLD IAP list. Perhaps from the NEW IAP system OR Perhaps list cap came into affect OR was sanitised due to timestamp. id:",
        productId);
  RemoveWhere([&](auto& item) { return item.IAPProductId == productId; }, [](auto&) {});
}
void UserShopIAPState::Cmd_ClearState(const config::ShopItemTemplate* row) {
  RemoveWhere([&](auto& item) { return row && item.IAPPurchasingShopItem_id == row->id; }, [](auto&) {});
}
void UserShopIAPState::Cmd_Cheat_ClearAllState() {
  RemoveWhere([](auto&) { return true; }, [](auto&) {});
}

bool UserShopIAPState::Cmd_SanitisePendingIAPs() {
  bool isAny = false;
  const auto isTooOld = [&](const Item& item) {
    return ShopFlags(*featureFlags).SanitisePendingIAPsOnSessionStart() &&
           IsPendingPurchaseTooOld(*gameConfig, item.DateCreated(), time->Timestamp());
  };
  RemoveWhere(isTooOld, [&](const Ptr<Item>& item) {
    Logger::LogCh("UserShopIAPState", "Removed:", item->IAPProductId, "pending IAP state items from the profile");
    events->Dispatch(ShopIAPStateSanitisedEvent{item});
    isAny = true;
  });
  return isAny && ShopFlags(*featureFlags).ReEvaluateShopItemsAfterSanitisePendingIAPs();
}

}  // namespace lumaro::logic
