#include "logic/shop/offers/FeaturedSongSystem.h"

#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/utilities/TimeCycleUtils.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// Never change this, so that players keep their songs after an update.
static constexpr std::int64_t kSongSeedStep = 223;

model::CurrencyAmountTO* FeaturedSongShopItem::GameCurrencyCost() const {
  const auto* price = As<config::SkuMappingGameCurrency>(settings->pricePoint());
  return price ? price->currency.get() : nullptr;
}

const config::ShopFeaturedSongSettings* FeaturedSongSystem::Settings() const {
  return gameConfig->ShopSettings ? gameConfig->ShopSettings->FeaturedSongSettings.get() : nullptr;
}
bool FeaturedSongSystem::IsOn() const { return Settings() && ShopFlags(*featureFlags).FeaturedSongEnabled(); }

std::int64_t FeaturedSongSystem::GetRotationCycleNow() const {
  return Settings() ? TimeCycleUtils::GetRotationCycleForTime(Settings()->cycleSettings.get(), time->Timestamp()) : 0;
}

config::BeatmapTemplate* FeaturedSongSystem::PickBeatmapForRotationCycle(std::int64_t rotationCycle) {
  std::int64_t seed = playerData->ProfileCreationTime().UnixMilliseconds() + rotationCycle * kSongSeedStep;
  auto selection = picker->Evaluate(Settings()->beatmapPicker.get(), VexorRandom::CreateFromLong(seed));
  return selection && !selection->beatmaps_id.empty() ? selection->beatmaps().front() : nullptr;
}

void FeaturedSongSystem::Cmd_OnSessionStarted() {
  if (!IsOn()) return;
  Cmd_UpdateSystem();
  Cmd_EnsureAllocatedBeatmapsValid();
}

void FeaturedSongSystem::Cmd_UpdateSystem() {
  if (!IsOn() || !NeedsToUpdateSystem()) return;
  Data().cycle = GetRotationCycleNow();
  Data().set_featuredSong(PickBeatmapForRotationCycle(Data().cycle));
}

void FeaturedSongSystem::Cmd_EnsureAllocatedBeatmapsValid() {
  if (Data().featuredSong_id != 0 && !campaignSongs->IsUserPlayable(Data().featuredSong())) Data().featuredSong_id = 0;
}

// ---- The offer

std::optional<DateTime> FeaturedSongSystem::GetTimeToRefreshShopItemList() {
  if (!IsOn()) return {};
  return TimeCycleUtils::GetStartTimeForCycle(Settings()->cycleSettings.get(), GetRotationCycleNow() + 1);
}

Ref<FeaturedSongShopItem> FeaturedSongSystem::CreateItem(config::BeatmapTemplate* song, const std::string& id) {
  auto item = container->Create<FeaturedSongShopItem>(
      id, GetTimeToRefreshShopItemList(), ShopOffer::Place{Settings()->category(), 0, Settings()->shopItemPrefab()});
  item->Beatmap = song;
  auto payload = New<model::FeaturedSongPurchaseDataPayload>(gameConfig->Root());
  payload->shopItemId = id;
  item->SellFor(Settings()->pricePoint(), payload, RewardSource::ShopFeaturedSong, ShopPurchaseId);
  return item;
}

Ref<FeaturedSongShopItem> FeaturedSongSystem::GetActiveShopItem() {
  if (!IsOn() || !Data().featuredSong()) return {};
  if (purchases->IsTrackingPurchase(ShopPurchaseId) || purchases->IsTrackingBeatmap(Data().featuredSong())) return {};
  return CreateItem(Data().featuredSong(), Concat(ShopPurchaseId, Data().cycle));
}

void FeaturedSongSystem::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  if (auto item = GetActiveShopItem()) shopItems.push_back(item);
}

// ---- Buying it

std::vector<Ptr<model::IAPPurchaseData>> FeaturedSongSystem::GetAllPossibleIAPPurchaseDataForSession() {
  if (!IsOn()) return {};
  auto item = GetActiveShopItem();
  auto product = (item ? item : CreateItem(nullptr, "default"))->PurchaseDataWrapper().IAPPurchaseData;
  return product ? std::vector{product} : std::vector<Ptr<model::IAPPurchaseData>>{};
}

std::string FeaturedSongSystem::WhyNot(const Payload& payload) {
  const auto* mine = As<const model::FeaturedSongPurchaseDataPayload>(&payload);
  auto item = GetActiveShopItem();
  if (!mine) return "FeaturedSongSystem null payload";
  if (!item) return "No actives shop item";
  if (mine->shopItemId == item->UniqueShopId()) return "";
  return Concat("Payload ShopItemId ", mine->shopItemId.empty() ? "{NULL}" : mine->shopItemId,
                " does not match CurrentShopItem ", item->UniqueShopId());
}

Ptr<model::BaseRewardCollectionTO> FeaturedSongSystem::GetRewards(const Payload& payload) {
  Ptr<model::BaseRewardCollectionTO> rewards = MakePurchaseRewards(gameConfig->Root(), {});
  if (!WhyNot(payload).empty()) return rewards;
  auto song = New<model::FeaturedSongRewardTO>(gameConfig->Root());
  song->BeatmapSelection = New<model::BeatmapSelectionTO>(gameConfig->Root());
  song->BeatmapSelection->beatmaps_id = song->BeatmapSelection->beatmapPool_id = {Data().featuredSong_id};
  rewards->Rewards.Add(song);
  for (model::BaseRewardTO& extra : Settings()->extraRewards) rewards->Rewards.Add(&extra);
  return rewards;
}

}  // namespace lumaro::logic
