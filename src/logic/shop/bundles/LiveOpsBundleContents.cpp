// The content of bundles, and whether it is useful for the player.
#include "data/ProtoInput.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/PurchasingUtils.h"
#include "logic/rewards/RewardKind.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopOwnedSongRefundsSystem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

using System = LiveOpsBundlesSystem;
using DynamicBundle = liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate;
using GenericBundle = liveopsbundleconfig::GenericLiveOpsBundleTemplate;
using CardsBundle = liveopsbundleconfig::CardsLiveOpsBundleTemplate;

static const List<config::BaseRewardTemplate>* ListedRewards(const BaseLiveOpsBundleTemplate& bundle) {
  if (const auto* curated = As<const liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(&bundle))
    return &curated->rewards;
  if (const auto* cards = As<const CardsBundle>(&bundle)) return &cards->rewards;
  const auto* generic = As<const GenericBundle>(&bundle);
  return generic ? &generic->rewards : nullptr;
}

// The box of a dynamic bundle is the last reward.
RewardTemplates System::GetRewardTemplates(
    const Bundle& bundle, const config::LiveOpsDynamicGachaBundleDataSet* dataSet) const {
  RewardTemplates rewards;
  if (const auto* listed = ListedRewards(bundle)) {
    for (config::BaseRewardTemplate& reward : *listed) rewards.push_back(&reward);
    return rewards;
  }
  const auto* dynamic = As<const DynamicBundle>(&bundle);
  if (!dynamic) return rewards;  // the validation refuses all other kinds of bundles
  if (!dataSet) {
    Logger::ErrorCh("LiveOpsBundles", ErrorCodes::LiveOpsBundle_NoPayload,
                    "No payload for dynamic bundle - need one to determine the rewards.");
    return rewards;
  }
  for (config::BaseRewardTemplate& reward : dataSet->additionalRewards) rewards.push_back(&reward);
  auto box = New<config::GachaBoxRewardTemplate>(gameConfig->Root());
  box->GachaBox_id = dynamic->gachaBoxTemplate_id;
  rewards.push_back(box);
  return rewards;
}

Ptr<model::GachaBoxTO> System::GenerateGachaBoxFromGachaBox(
    std::uint32_t baseTemplateId, config::GachaBoxTemplate* gachaBoxTemplate, int index) {
  if (!gachaBoxTemplate) return {};
  if (std::exchange(saveCountOfCachedBoxes, playerData->SaveCount()) != playerData->SaveCount())
    cachedGachaBoxes.clear();
  const std::pair key(baseTemplateId, index);
  if (auto cached = cachedGachaBoxes.find(key); cached != cachedGachaBoxes.end()) return cached->second;

  const std::int64_t seed =
      (playerData->ProfileCreationTime().Ticks() + baseTemplateId) % std::numeric_limits<int>::max();
  auto situation = gachaBoxes->GenerateCampaignGachaBoxSetupProfileInfo(VexorRandom(int(seed)));
  Ptr<model::GachaBoxTO> box;
  if (!gachaBoxTemplate->BeatmapPicker && BoxTests::TestIsCardBox(gachaBoxTemplate) &&
      !BoxTests::IsFilledWhenOpened(gachaBoxTemplate)) {
    // Cards are usually drawn with the profile's song seed. But the shop requests this box outside commands, when no
    // seed may change.
    box = New<model::GachaBoxTO>(gameConfig->Root());
    box->set_box(gachaBoxTemplate);
    cardBoxes->DrawCards(*box, situation.gachaRandom, /*isLiveOpsBundle=*/false);
  } else {
    box = gachaBoxes->GenerateGachaBox(*gachaBoxTemplate, /*forceValid=*/true, situation);
  }
  cachedGachaBoxes[key] = box;
  return box;
}

Ptr<model::BaseRewardCollectionTO> System::GetRewards(const Item& item, RewardSource source) {
  auto bundle = New<model::LiveOpsBundleRewardTO>(gameConfig->Root());
  bundle->liveOpsBundle_id = item.Template->id;
  bundle->boxOpeningVisuals = item.Template->openingVisual;
  bundle->Source = source;

  const auto* dataSet = item.DynamicGachaBundleDataSet.get();
  int index = 0;
  const PlaceInBundle place{[&](auto* box) { return GenerateGachaBoxFromGachaBox(item.Template->id, box, index); },
                            RewardSource::LiveOpsBundle, config::BeatmapRewardSource::LiveOpsBundle};
  for (const Ptr<config::BaseRewardTemplate>& reward : GetRewardTemplates(*item.Template, dataSet)) {
    const auto& store = RewardKind::Of(*reward).storeInBundle;
    Ptr<model::BaseRewardTO> record = store ? store(*reward, place) : nullptr;
    ++index;
    if (!record) continue;
    if (auto* box = As<model::GachaBoxRewardTO>(record.get()); box && box->GachaBox) {
      // A copy, because the record may be stored or opened, which must not change the cached one.
      box->GachaBox = DeepCopy(*box->GachaBox);
      if (dataSet && box->GachaBox->beatmapSelection)
        picker->ReEvaluateWithFixedPullCount(
            *box->GachaBox->beatmapSelection, dataSet->boxesToGive, {.forceReEvaluate = true});
    }
    bundle->rewards.Add(record);
  }
  refunds->ProcessRewardsForRefund(bundle->rewards);

  auto rewards = New<model::BaseRewardCollectionTO>(gameConfig->Root());
  rewards->Rewards.Add(bundle);
  return rewards;
}

// ---- Checking for new content

bool System::HasNewSongs(const Item& item) {
  if (As<const CardsBundle>(item.Template.get())) return true;
  if (As<const DynamicBundle>(item.Template.get())) return bool(item.DynamicGachaBundleDataSet);
  const Ptr<model::BaseRewardCollectionTO> rewards = GetRewards(item, RewardSource::LiveOpsBundle);
  for (model::BaseRewardTO& reward : Cast<model::LiveOpsBundleRewardTO>(&rewards->Rewards[0])->rewards)
    if (const auto* box = As<model::GachaBoxRewardTO>(&reward); box && !box->GachaBox) return false;
  Beatmaps songs;
  PurchasingUtils::GetBeatmapsFromRewardCollection(rewards.get(), songs);
  if (songs.empty()) return As<const GenericBundle>(item.Template.get()) != nullptr;
  return AnyOf(
      songs, [&](BeatmapTemplate* song) { return !beatmaps->IsOwned(song) && !purchases->IsTrackingBeatmap(song); });
}

// Only a generic bundle may replace its cards by others.
bool System::HasUsefulCards(const Bundle& bundle) {
  const auto* listed = ListedRewards(bundle);
  if (!listed) return true;
  for (config::BaseRewardTemplate& reward : *listed) {
    const auto* cards = As<config::CardRewardTemplate>(&reward);
    if (!cards) continue;
    if (!cards->card() || cards->amount == 0) return false;
    if (cardBoxes->CanGiveBundleCards(*cards->card(), cards->amount)) continue;
    if (!As<const GenericBundle>(&bundle) || !cardBoxes->CanGiveReplacementCardReward(cards->card(), cards->amount))
      return false;
  }
  return true;
}

bool System::HasNewCosmetics(const Bundle& bundle) {
  const auto* generic = As<const GenericBundle>(&bundle);
  return !generic || !AnyOf(generic->rewards, [&](config::BaseRewardTemplate& reward) {
    return RewardKind::Of(reward).isCosmetic && !rewardSystem->HasContentToBeRewarded(reward);
  });
}

// Each data set is for a certain number of remaining songs. The largest one is also used for more songs.
bool System::IsDataSetApplicable(const Item& item) {
  const auto* mine = item.DynamicGachaBundleDataSet.get();
  if (!mine) return true;
  const auto& bundle = static_cast<const DynamicBundle&>(*item.Template);
  Ptr<model::GachaBoxTO> box = GenerateGachaBoxFromGachaBox(bundle.id, bundle.gachaBoxTemplate(), /*index=*/0);
  if (!BoxTests::HasSongs(box.get())) return false;
  int left = int(box->beatmapSelection->beatmapPool_id.size()), most = 0;
  for (const config::LiveOpsDynamicGachaBundleDataSet& dataSet : bundle.dataSets()->dataSets)
    most = std::max(most, dataSet.remainingSongsInBox);
  return std::min(left, most) == mine->remainingSongsInBox;
}

}  // namespace lumaro::logic
