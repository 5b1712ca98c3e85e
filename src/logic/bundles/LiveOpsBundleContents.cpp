// What is in a bundle, and whether it is worth buying.
#include "logic/boxes/CardGachaBoxSystem.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "logic/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/bundles/LiveOpsBundlesSystem.h"
#include "logic/campaign/BeatmapPickerSystem.h"
#include "logic/cases/CasesSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/purchases/UserPurchasingV2.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardSummary.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopOwnedSongRefundsSystem.h"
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

RewardTemplates System::GetRewardTemplates(
    const Bundle& bundle, const config::LiveOpsDynamicGachaBundleDataSet* dataSet) const {
  RewardTemplates rewards;
  const auto* listed = dataSet ? &dataSet->additionalRewards : ListedRewards(bundle);
  if (listed)
    for (config::BaseRewardTemplate& reward : *listed) rewards.push_back(&reward);
  if (const auto* dynamic = dataSet ? As<const DynamicBundle>(&bundle) : nullptr) {
    auto box = New<config::GachaBoxRewardTemplate>(gameConfig->Root());
    box->GachaBox_id = dynamic->gachaBoxTemplate_id;
    rewards.push_back(box);
  }
  return rewards;
}

// The same songs whenever the player looks, until some of them are won elsewhere.
Ptr<model::GachaBoxTO> System::GenerateGachaBox(const Bundle& bundle, config::GachaBoxTemplate& box) {
  VexorRandom random(int((playerData->ProfileCreationTime().Ticks() + bundle.id) % std::numeric_limits<int>::max()));
  auto situation = gachaBoxes->GenerateCampaignGachaBoxSetupProfileInfo(random);
  return gachaBoxes->GenerateGachaBox(box, /*forceValid=*/true, situation);
}

Ptr<model::BaseRewardTO> System::CreateReward(
    const Bundle& bundle, config::BaseRewardTemplate& reward, const config::LiveOpsDynamicGachaBundleDataSet* dataSet) {
  DrovikRoot& root = gameConfig->Root();
  if (const auto* box = As<const config::GachaBoxRewardTemplate>(&reward)) {
    auto made = New<model::GachaBoxRewardTO>(root);
    if (box->GachaBox()) made->GachaBox = GenerateGachaBox(bundle, *box->GachaBox());
    if (dataSet && made->GachaBox && made->GachaBox->beatmapSelection)
      picker->ReEvaluateWithFixedPullCount(
          *made->GachaBox->beatmapSelection, dataSet->boxesToGive, /*forceReEvaluate=*/true);
    return made;
  }
  if (const auto* cards = As<const config::CardRewardTemplate>(&reward)) {
    auto made = New<model::CardRewardTO>(root);
    made->Card_id = cards->card_id;
    made->amount = cards->amount;
    return made;
  }
  Ptr<model::BaseRewardTO> made = rewardSystem->CalculateRewardTOFromTemplate(&reward);
  if (auto* song = As<model::BeatmapRewardTO>(made.get()))
    song->RewardedSource = config::BeatmapRewardSource::LiveOpsBundle;
  if (made) made->Source = RewardSource::LiveOpsBundle;
  return made;
}

Ptr<model::BaseRewardCollectionTO> System::GetRewards(const Item& item, RewardSource source) {
  auto bundle = New<model::LiveOpsBundleRewardTO>(gameConfig->Root());
  bundle->liveOpsBundle_id = item.Template->id;
  bundle->boxOpeningVisuals = item.Template->openingVisual;
  bundle->Source = source;
  const auto* dataSet = item.DynamicGachaBundleDataSet.get();
  for (const Ptr<config::BaseRewardTemplate>& reward : GetRewardTemplates(*item.Template, dataSet))
    if (Ptr<model::BaseRewardTO> made = CreateReward(*item.Template, *reward, dataSet)) bundle->rewards.Add(made);
  refunds->ProcessRewardsForRefund(bundle->rewards);
  auto rewards = New<model::BaseRewardCollectionTO>(gameConfig->Root());
  rewards->Rewards.Add(bundle);
  return rewards;
}

Ptr<model::BaseRewardCollectionTO> System::GetRewards(const Payload& payload) {
  Ref<Item> item = FindItem(payload);
  return item ? GetRewards(*item, payload.trackingData ? payload.trackingData->rewardSource : RewardSource::Unknown)
              : nullptr;
}

bool System::Cmd_RewardLiveOpsBundle(const Bundle& bundle, Transaction& transaction, TransactionStep* parentStep,
                                     RewardSource source) {
  for (const Ref<Item>& item : AllValidatedBundles()) {
    if (item->Template->id != bundle.id || CanPurchaseBundle(*item) != CanPurchaseBundleResultType::CanPurchase)
      continue;
    rewardSystem->AddRewardsFromTO(GetRewards(*item, source)->Rewards, &transaction, parentStep, {}, source);
    SetAsBought(bundle);
    return true;
  }
  return false;
}

// ---- Is there anything new in it?

bool System::HasNewSongs(const Item& item) {
  if (As<const CardsBundle>(item.Template.get()) || item.DynamicGachaBundleDataSet) return true;
  Ptr<model::BaseRewardCollectionTO> rewards = GetRewards(item, RewardSource::LiveOpsBundle);
  bool isGeneric = As<const GenericBundle>(item.Template.get());
  for (const model::BaseRewardTO& reward :
       static_cast<const model::LiveOpsBundleRewardTO&>(rewards->Rewards[0]).rewards)
    if (const auto* box = As<const model::GachaBoxRewardTO>(&reward); box && !box->GachaBox) return false;
  const std::vector<BeatmapTemplate*> songs = BaseRewardTOExtensions::GetBeatmapRewards(rewards->Rewards).Beatmaps();
  return (isGeneric && songs.empty()) || AnyOf(songs, [&](BeatmapTemplate* song) {
           return !beatmaps->IsOwned(song) && !purchases->IsTrackingBeatmap(song);
         });
}

bool System::HasUsefulCards(const Bundle& bundle) {
  const auto* listed = ListedRewards(bundle);
  return !listed || !AnyOf(*listed, [&](config::BaseRewardTemplate& reward) {
    const auto* cards = As<const config::CardRewardTemplate>(&reward);
    if (!cards) return false;
    if (!cards->card() || cards->amount == 0) return true;
    bool canGive =
        featureFlags->GiveLiveOpsCardsEvenIfNoSong()
            ? cardBoxes->CanGiveAllCards(*cards->card(), cards->amount)
            : cases->CanGetMoreCardsOfType(cards->card());
    return !canGive && !(As<const GenericBundle>(&bundle) &&
                         cardBoxes->TryCreateReplacementRewardTemplate(cards->card(), cards->amount));
  });
}

bool System::HasNewCosmetics(const Bundle& bundle) {
  const auto* generic = As<const GenericBundle>(&bundle);
  return !generic || !AnyOf(generic->rewards, [&](config::BaseRewardTemplate& reward) {
    return IsCosmetic(reward) && !rewardSystem->HasContentToBeRewarded(reward);
  });
}

// Each data set is made for so many songs that are left in the box; the largest also for more.
bool System::IsDataSetApplicable(const Item& item) {
  const auto* mine = item.DynamicGachaBundleDataSet.get();
  if (!mine) return true;
  const auto& bundle = static_cast<const DynamicBundle&>(*item.Template);
  Ptr<model::GachaBoxTO> box = GenerateGachaBox(bundle, *bundle.gachaBoxTemplate());
  if (!BoxTests::HasSongs(box.get())) return false;
  int left = int(box->beatmapSelection->beatmapPool_id.size()), most = 0;
  for (const config::LiveOpsDynamicGachaBundleDataSet& dataSet : bundle.dataSets()->dataSets)
    most = std::max(most, dataSet.remainingSongsInBox);
  return std::min(left, most) == mine->remainingSongsInBox;
}

}  // namespace lumaro::logic
