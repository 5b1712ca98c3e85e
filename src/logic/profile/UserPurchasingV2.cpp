#include "logic/profile/UserPurchasingV2.h"

#include "logic/features/ShopFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/rewards/PurchasingUtils.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro::logic {

bool UserPurchasingV2::HasAnyPendingPurchasingRewards() { return !GetItems().empty() || !shopState->Items().empty(); }

const std::vector<BeatmapTemplate*>& UserPurchasingV2::GetAllTrackedBeatmaps() {
  if (!reserved) {
    std::vector<BeatmapTemplate*> songs;
    for (const model::PlayerPurchasingItemTO& item : GetItems())
      PurchasingUtils::GetBeatmapsFromRewardCollection(item.PreCalculatedRewards.get(), songs);
    reserved.emplace();
    for (BeatmapTemplate* song : songs) reserved->AddBeatmap(song);
    for (BeatmapTemplate* song : shopState->GetBeatmapsFromPendingIAPs()) reserved->AddBeatmap(song);
  }
  return reserved->Beatmaps();
}

bool UserPurchasingV2::IsTrackingBeatmap(BeatmapTemplate* beatmap) {
  GetAllTrackedBeatmaps();
  return reserved->HasBeatmap(beatmap);
}

// ---- Pending purchases

model::PlayerPurchasingItemTO* UserPurchasingV2::GetTrackedPurchase(std::string_view purchaseId) {
  for (model::PlayerPurchasingItemTO& item : GetItems())
    if (item.Purchase && item.Purchase->id == purchaseId) return &item;
  return nullptr;
}

bool UserPurchasingV2::IsTrackingSku(const payment::config::IAPSkuTemplate* sku) {
  return sku && AnyOf(GetItems(), [&](auto& item) { return item.Purchase && item.Purchase->iapSku() == sku; });
}

bool UserPurchasingV2::Cmd_TrackPurchase(
    Ptr<model::IAPPurchaseData> purchase, Ptr<model::BaseRewardCollectionTO> rewards) {
  const auto refuse = [](const auto&... text) {
    Logger::WarnCh("PurchasingV2", text...);
    return false;
  };
  if (!purchase) return refuse("Asked to track a null purchaseData");
  if (IsTrackingPurchase(purchase->id)) return refuse("Already tracking purchaseData.id:", purchase->id);
  if (!rewards) return refuse("No rewards specified for purchaseData.id:", purchase->id);
  Logger::LogCh("PurchasingV2", "Now tracking purchaseData.id:", purchase->id);
  auto item = New<model::PlayerPurchasingItemTO>(Data().Root());
  item->Purchase = std::move(purchase);
  item->PreCalculatedRewards = std::move(rewards);
  item->set_DateCreated(time->Timestamp());
  Data().items.Add(item);
  InvalidateBeatmapRewardCache();
  return true;
}

void UserPurchasingV2::Cmd_UntrackPurchase(std::string_view purchaseId) {
  Logger::LogCh("PurchasingV2", "Untracking purchaseId:", purchaseId);
  while (const model::PlayerPurchasingItemTO* item = GetTrackedPurchase(purchaseId)) Data().items.Remove(*item);
  InvalidateBeatmapRewardCache();
}

bool UserPurchasingV2::Cmd_SanitisePendingIAPs() {
  const std::size_t countBefore = GetItems().size();
  for (std::size_t i = 0; i < GetItems().size();) {
    Ptr<model::PlayerPurchasingItemTO> item = &GetItems()[i];
    bool isBroken = !item->Purchase || !item->Purchase->data;
    bool isOld = ShopFlags(*featureFlags).SanitisePendingIAPsOnSessionStart() &&
                 IsPendingPurchaseTooOld(*gameConfig, item->DateCreated(), time->Timestamp());
    if (!isBroken && !isOld) {
      ++i;
      continue;
    }
    Logger::LogCh("PurchasingV2", "Removed:", item->Purchase ? item->Purchase->id : "",
                  " tracked state from the profile (UserPurchasingV2)");
    Data().items.RemoveAt(i);
    InvalidateBeatmapRewardCache();
    events->Dispatch(PurchasingV2StateSanitisedEvent{item, time->Timestamp()});
  }
  const bool hasRemoved = GetItems().size() != countBefore;
  return hasRemoved && ShopFlags(*featureFlags).ReEvaluateShopItemsAfterSanitisePendingIAPs();
}

bool IsPendingPurchaseTooOld(const GameConfig& gameConfig, DateTime created, DateTime now) {
  TimeSpan keepFor =
      gameConfig.ShopSettings ? gameConfig.ShopSettings->TimeToKeepPendingIAPStateInProfile() : TimeSpan();
  bool isFromFuture = now <= created;
  return created == DateTime() || (keepFor != TimeSpan() && (isFromFuture || now - created >= keepFor));
}

}  // namespace lumaro::logic
