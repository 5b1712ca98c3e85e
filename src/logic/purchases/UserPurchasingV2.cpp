#include "logic/purchases/UserPurchasingV2.h"

#include "logic/features/FeatureFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro::logic {

bool UserPurchasingV2::HasAnyPendingPurchasingRewards() {
  return !GetItems().empty() || (profileTO->iapState && !profileTO->iapState->stateItems.empty());
}

static void AddSongs(const Ptr<model::BaseRewardCollectionTO>& rewards, BeatmapUsageData& songs) {
  if (!rewards) return;
  BeatmapUsageData given = BaseRewardTOExtensions::GetBeatmapRewards(rewards->Rewards);
  for (BeatmapTemplate* beatmap : given.Beatmaps()) songs.AddBeatmap(beatmap);
  for (const model::BaseRewardTO& reward : rewards->Rewards)
    if (const auto* featured = As<const model::FeaturedSongRewardTO>(&reward); featured && featured->BeatmapSelection)
      for (BeatmapTemplate* beatmap : featured->BeatmapSelection->beatmaps()) songs.AddBeatmap(beatmap);
}

const std::vector<BeatmapTemplate*>& UserPurchasingV2::GetAllTrackedBeatmaps() {
  if (!reserved) {
    reserved.emplace();
    for (const model::PlayerPurchasingItemTO& item : GetItems()) AddSongs(item.PreCalculatedRewards, *reserved);
    if (profileTO->iapState)
      for (const model::ShopIAPStateItemTO& item : profileTO->iapState->stateItems)
        AddSongs(item.IAPPurchasingPreCalculatedRewards, *reserved);
  }
  return reserved->Beatmaps();
}

bool UserPurchasingV2::IsTrackingBeatmap(BeatmapTemplate* beatmap) {
  GetAllTrackedBeatmaps();
  return reserved->HasBeatmap(beatmap);
}

// ---- From the store's door to its answer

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
  if (!purchase || !rewards || IsTrackingPurchase(purchase->id)) return false;
  auto item = New<model::PlayerPurchasingItemTO>(Data().Root());
  item->Purchase = std::move(purchase);
  item->PreCalculatedRewards = std::move(rewards);
  item->set_DateCreated(time->Timestamp());
  Data().items.Add(item);
  InvalidateBeatmapRewardCache();
  return true;
}

void UserPurchasingV2::Cmd_UntrackPurchase(std::string_view purchaseId) {
  while (const model::PlayerPurchasingItemTO* item = GetTrackedPurchase(purchaseId)) Data().items.Remove(*item);
  InvalidateBeatmapRewardCache();
}

void UserPurchasingV2::Cmd_SanitisePendingIAPs() {
  for (std::size_t i = GetItems().size(); i-- > 0;) {
    Ptr<model::PlayerPurchasingItemTO> item = &GetItems()[i];
    bool isBroken = !item->Purchase || !item->Purchase->data;
    bool isOld = featureFlags->SanitisePendingIAPsOnSessionStart() &&
                 IsPendingPurchaseTooOld(*gameConfig, item->DateCreated(), time->Timestamp());
    if (!isBroken && !isOld) continue;
    Logger::LogCh("PurchasingV2", "Removed:", item->Purchase ? item->Purchase->id : "",
                  " tracked state from the profile (UserPurchasingV2)");
    Data().items.RemoveAt(i);
    InvalidateBeatmapRewardCache();
    events->Dispatch(PurchasingV2StateSanitisedEvent{item});
  }
}

bool IsPendingPurchaseTooOld(const GameConfig& gameConfig, DateTime created, DateTime now) {
  TimeSpan keepFor =
      gameConfig.ShopSettings ? gameConfig.ShopSettings->TimeToKeepPendingIAPStateInProfile() : TimeSpan();
  bool isFromFuture = now <= created;
  return created == DateTime() || (keepFor != TimeSpan() && (isFromFuture || now - created >= keepFor));
}

}  // namespace lumaro::logic
