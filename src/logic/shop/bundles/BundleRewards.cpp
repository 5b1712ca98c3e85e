// Gives live-ops bundles. The steps of the contents have the bundle's step as their parent.
#include "logic/campaign/CampaignRewards.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/bundles/BundleKinds.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "model/config/game.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro::logic {

class BundleRewards final : public Object {
 public:
  using Grant = RewardGrant;
  using RewardTO = model::BaseRewardTO;
  void AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant);
  void AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);

 private:
  void Give(RewardTO& reward, const Grant& grant) {
    rewardSystem->AddRewardFromTO(reward, &grant.transaction, grant.parentStep, grant.options, grant.source);
  }
  void AddCardsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddDynamicGachaBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                     const Grant& below);
  Ptr<RewardTO> PrepareGenericBundleReward(RewardTO& reward);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignRewards> campaign;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<LiveOpsBundlesSystem> bundles;
};

// A bundle that the player could not buy gives nothing.
void BundleRewards::AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant) {
  for (const Ref<LiveOpsBundleShopItem>& item : bundles->AllValidatedBundles()) {
    const model::BasePurchaseDataPayload* payload = item->PurchaseDataWrapper().Payload();
    if (item->Template->id != reward.LiveOpsBundle_id || !payload || !bundles->WhyNot(*payload).empty()) continue;
    bundles->RewardLiveOpsBundle(*item, &grant.transaction, /*completeTransaction=*/false, grant.source);
    return;
  }
}

void BundleRewards::AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  const BaseLiveOpsBundleTemplate* kind = bundle.liveOpsBundle();
  if (As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(kind)) return AddCardsBundle(bundle, grant);
  if (As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(kind))
    return AddDynamicGachaBundle(bundle, grant);
  // A bundle whose row has left the content is generic, too: the player has paid for it.
  const bool isCurated = As<const liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(kind);

  auto box = New<GenericBoxTransactionStep>(gameConfig->Root(), bundle.boxOpeningVisuals);
  grant.transaction.AddStep(box, grant.parentStep, grant.source);
  for (RewardTO& listed : bundle.rewards) {
    const Ptr<RewardTO> reward = isCurated ? Ptr<RewardTO>(&listed) : PrepareGenericBundleReward(listed);
    Give(*reward, grant.Below(box.get()));
  }
}

// Each card reward is a box. The other rewards are shown as the content of the last box.
void BundleRewards::AddCardsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  Ref<TransactionStep> lastBox;
  for (RewardTO& reward : bundle.rewards)
    if (const auto* cards = As<model::CardRewardTO>(&reward))
      lastBox = campaign->AddCardGachaBox(cards->Card(), cards->amount, grant, bundle.boxOpeningVisuals);
  for (RewardTO& reward : bundle.rewards)
    if (!As<model::CardRewardTO>(&reward)) Give(reward, grant.Below(lastBox.get()));
}

void BundleRewards::AddDynamicGachaBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  auto collection = New<GachaBoxCollectionTransactionStep>(gameConfig->Root());
  grant.transaction.AddStep(collection, grant.parentStep, grant.source);
  for (RewardTO& reward : bundle.rewards)
    if (const auto* box = As<model::GachaBoxRewardTO>(&reward))
      AddDynamicBox(*box, bundle, grant.Below(collection.get()));
  for (RewardTO& reward : bundle.rewards)
    if (!As<model::GachaBoxRewardTO>(&reward)) Give(reward, grant.Below(nullptr));
}

// If a box chooses its songs when it is opened, they are chosen now. The pack builder refuses boxes for wishes, which
// could stay empty. Cards that cannot be given are replaced by others.
Ptr<model::BaseRewardTO> BundleRewards::PrepareGenericBundleReward(RewardTO& reward) {
  if (auto* box = As<model::GachaBoxRewardTO>(&reward);
      box && box->GachaBox && BoxTests::IsFilledWhenOpened(box->GachaBox->box()))
    gachaBoxes->EvaluateGachaBoxBeatmaps(*box->GachaBox);
  const auto* cards = As<model::CardRewardTO>(&reward);
  if (!cards || !cards->Card() || cardBoxes->CanGiveBundleCards(*cards->Card(), cards->amount)) return &reward;
  auto others = cardBoxes->TryCreateReplacementRewardTemplate(cards->Card(), cards->amount);
  if (!others) return &reward;
  auto replacement = RewardRecords::ForCards(reward.Root(), *others);
  replacement->Source = reward.Source;
  return replacement;
}

// Splits a box with several songs into one box for each song. Each deluxe box offers its own choice.
void BundleRewards::AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                                  const Grant& below) {
  if (!reward.GachaBox) return campaign->AddGachaBoxRewardFromTO(reward, below);
  const model::GachaBoxTO& box = *reward.GachaBox;
  if (BoxTests::IsCardRewards(&box) || !box.beatmapSelection) return campaign->AddGachaBoxRewardFromTO(reward, below);
  const model::BeatmapSelectionTO& all = *box.beatmapSelection;
  for (std::uint32_t song : all.beatmaps_id) {
    auto selection = New<model::BeatmapSelectionTO>(box.Root());
    auto single = New<model::GachaBoxRewardTO>(box.Root());
    single->Source = reward.Source;
    single->GachaBox = New<model::GachaBoxTO>(box.Root());
    single->GachaBox->set_box(box.box());
    single->GachaBox->beatmapSelection = selection;
    if (BoxTests::TestIsDeluxeBox(&box)) {
      selection->beatmapPool_id = all.beatmapPool_id;
      selection->beatmapsAreOptions = all.beatmapsAreOptions;
      picker->ReEvaluateWithFixedPullCount(*selection, box.box()->BeatmapPicker->PullCount, {.forceReEvaluate = true});
      campaign->AddGachaBoxRewardFromTO(*single, below);
    } else {
      selection->beatmaps_id = {song};
      campaign->AddGachaBoxRewardFromTO(*single, below, bundle.boxOpeningVisuals);
    }
  }
}

// ---- The kinds

static RewardKind LiveOpsBundle() {
  RewardKindOf<config::LiveOpsBundleRewardTemplate> kind;
  kind.give = [](auto& bundle, RewardSystem& rules, auto& grant) {
    rules.Create<BundleRewards>()->AddLiveOpsBundle(bundle, grant);
  };
  return kind;
}

std::vector<RewardKind> BundleRewardKinds() { return {LiveOpsBundle()}; }

static StoredRewardKind StoredLiveOpsBundle() {
  StoredRewardKindOf<model::LiveOpsBundleRewardTO> kind;
  kind.give = [](auto& bundle, RewardSystem& rules, auto& grant) {
    rules.Create<BundleRewards>()->AddLiveOpsBundle(bundle, grant);
  };
  kind.amountOf = [](auto& bundle, auto& currency) {
    return BaseRewardTOExtensions::GetCurrencyAmount(bundle.rewards, &currency);
  };
  kind.playTime = [](auto& bundle) { return BaseRewardTOExtensions::GetUnlimitedPlayDuration(bundle.rewards); };
  return kind;
}

std::vector<StoredRewardKind> StoredBundleRewardKinds() { return {StoredLiveOpsBundle()}; }

}  // namespace lumaro::logic
