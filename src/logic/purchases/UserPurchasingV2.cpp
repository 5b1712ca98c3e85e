#include "logic/purchases/UserPurchasingV2.h"

#include "logic/rewards/RewardTemplateExtensions.h"

namespace lumaro::logic {

bool UserPurchasingV2::HasAnyPendingPurchasingRewards() {
  return !GetItems().empty() || (profileTO->iapState && !profileTO->iapState->stateItems.empty());
}

static void AddSongs(const Ptr<model::BaseRewardCollectionTO>& rewards, BeatmapUsageData& songs) {
  if (!rewards) return;
  for (BeatmapTemplate* beatmap : BaseRewardTOExtensions::GetBeatmapRewards(rewards->Rewards).Beatmaps()) songs.AddBeatmap(beatmap);
  for (const model::BaseRewardTO& reward : rewards->Rewards)
    if (const auto* featured = As<const model::FeaturedSongRewardTO>(&reward); featured && featured->BeatmapSelection)
      for (BeatmapTemplate* beatmap : featured->BeatmapSelection->beatmaps()) songs.AddBeatmap(beatmap);
}

const std::vector<BeatmapTemplate*>& UserPurchasingV2::GetAllTrackedBeatmaps() {
  if (!reserved) {
    reserved.emplace();
    for (const model::PlayerPurchasingItemTO& item : GetItems()) AddSongs(item.PreCalculatedRewards, *reserved);
    if (profileTO->iapState)
      for (const model::ShopIAPStateItemTO& item : profileTO->iapState->stateItems) AddSongs(item.IAPPurchasingPreCalculatedRewards, *reserved);
  }
  return reserved->Beatmaps();
}

bool UserPurchasingV2::IsTrackingBeatmap(BeatmapTemplate* beatmap) {
  GetAllTrackedBeatmaps();
  return reserved->HasBeatmap(beatmap);
}

}  // namespace lumaro::logic
