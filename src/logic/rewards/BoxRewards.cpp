// Rewards that contain others: boxes of songs, cards, and all kinds of bundles.
#include "data/ProtoInput.h"
#include "logic/campaign/BeatmapPickerSystem.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/campaign/UserBeatmaps.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/cases/CasesSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro::logic {

// ---- Boxes

void RewardSystem::AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant) {
  Ptr<model::GachaBoxTO> made = box ? gachaBoxes->GenerateGachaBox(*box) : Ptr<model::GachaBoxTO>();
  if (!made)
    return Logger::WarnCh("Transactions", "Tried to generate a gacha box but it failed. Not rewarding anything.");
  if (BoxTests::IsFilledWhenOpened(box) && !BoxTests::IsRewardsPopulated(made.get())) return OpenGachaBox(made, grant);
  auto reward = New<model::GachaBoxRewardTO>(made->Root());
  reward->GachaBox = made;
  reward->Source = grant.source;
  AddGachaBoxRewardFromTO(*reward, grant);
}

// A box is opened at once, except a wish-list box if the player has not liked enough songs.
void RewardSystem::OpenGachaBox(Ptr<model::GachaBoxTO> box, const Grant& grant) {
  if (BoxTests::TestIsCardBox(box->box())) {
    OpenCardBox(box, grant, /*visuals=*/{});
    return;
  }
  const RewardSource source = grant.transaction.Source();
  if (BoxTests::TestIsWishlistBox(box.get()) && !likedBeatmaps->HasEnoughLikedSongsToOpen()) {
    grant.transaction.AddStep(New<LikeSongsToOpenWishlistTransactionStep>(box), grant.parentStep, source);
    return;
  }
  auto step = New<GachaBoxTransactionStep>(box);
  grant.transaction.AddStep(step, grant.parentStep, source);
  gachaBoxes->EvaluateGachaBoxBeatmaps(*box, VexorRandom(randoms->GetNextRandomSongSeed()));
  if (!box->beatmapSelection) return;
  for (BeatmapTemplate* beatmap : box->beatmapSelection->beatmaps())
    if (IsApproved(beatmap)) AddBeatmap(beatmap, config::BeatmapRewardSource::NA, grant.Below(step.get()));
}

// The evaluation draws cards, and then they are drawn again. The server also uses both seeds.
Ref<TransactionStep> RewardSystem::OpenCardBox(
    Ptr<model::GachaBoxTO> box, const Grant& grant, Ptr<config::BoxOpeningVisual> visuals) {
  auto step = New<GachaBoxTransactionStep>(box, std::move(visuals));
  grant.transaction.AddStep(step, grant.parentStep, grant.transaction.Source());
  gachaBoxes->EvaluateGachaBoxBeatmaps(*box);
  cardBoxes->Cmd_PopulateCards(*box, step.get(), /*allowAutoClaim=*/true);
  return step;
}

static config::BeatmapRewardSource SongSourceOfBox(RewardSource source) {
  switch (source) {
    case RewardSource::ShopPremiumSongBox:
    case RewardSource::ShopItemList: return config::BeatmapRewardSource::ShopRecordBox;
    case RewardSource::CaseCards: return config::BeatmapRewardSource::CardCase;
    default: return RewardSystem::GetBeatmapRewardSource(source);
  }
}

void RewardSystem::AddGachaBoxRewardFromTO(
    const model::GachaBoxRewardTO& reward, const Grant& grant, Ptr<config::BoxOpeningVisual> visuals) {
  if (!reward.GachaBox) return;
  model::GachaBoxTO& box = *reward.GachaBox;
  bool isChecked = featureFlags->RewardSystemDontAddEmptyGachaStepsFixEnabled();
  bool hasNewSong =
      BoxTests::HasSongs(&box) &&
      AnyOf(box.beatmapSelection->beatmaps(), [&](auto* beatmap) { return beatmap && !beatmaps->IsOwned(beatmap); });
  if (isChecked && !hasNewSong && !BoxTests::IsCardRewards(&box))
    return Logger::LogCh(
        "Rewarding", "Tried to create a gacha box reward but there weren't any beatmaps inside it. Aborting.");
  auto step = New<GachaBoxTransactionStep>(DeepCopy(box), std::move(visuals));
  grant.transaction.AddStep(step, grant.parentStep, grant.source);
  if (isChecked) cardBoxes->Cmd_TryAutoClaimNonChoiceCards(box, *step);
  if (!box.beatmapSelection || box.beatmapSelection->beatmapsAreOptions) return;
  for (BeatmapTemplate* beatmap : box.beatmapSelection->beatmaps())
    AddBeatmap(beatmap, SongSourceOfBox(grant.source), grant.Below(step.get()));
}

// Returns a copy of the box that contains exactly these cards. It belongs to no table.
static Ptr<config::GachaBoxTemplate> CreateFixedCardsBox(
    const config::GachaBoxTemplate& visual, config::CardTemplate& card, int amount) {
  DrovikRoot& root = visual.Root();
  auto cards = New<model::CardAndCountTO>(root);
  cards->set_card(&card);
  cards->count = amount;

  auto cardPicker = New<config::CardPickerTemplate>(root);
  cardPicker->idLabel = "CARD_REWARD_PICKER_autogenerated";
  cardPicker->cardsMin = amount;
  cardPicker->cardsMax = amount;
  cardPicker->pickWeight = 1;

  Ptr<config::GachaBoxTemplate> box = DeepCopy(visual);
  box->id = 0;
  box->idLabel = "CARD_REWARD_GACHABOX_autogenerated";
  box->DropCards = New<config::CardGachaBoxOptions>(root);
  box->DropCards->fixedCards.Add(cards);
  box->DropCards->set_fixedOptions({cardPicker.get()});
  return box;
}

// Cards are given in a box, so that the player has something to open.
Ref<TransactionStep> RewardSystem::AddCardGachaBox(
    config::CardTemplate* card, int amount, const Grant& grant, Ptr<config::BoxOpeningVisual> visuals) {
  const auto* settings = gameConfig->GachaBoxSettings.get();
  config::GachaBoxTemplate* visual = settings ? settings->cardRewardGachaBoxVisualTemplate() : nullptr;
  if (amount < 1 || !card || !visual) return {};
  Ptr<model::GachaBoxTO> box = gachaBoxes->GenerateGachaBox(*CreateFixedCardsBox(*visual, *card, amount));
  if (!box || !BoxTests::IsFilledWhenOpened(visual) || !BoxTests::TestIsCardBox(visual)) return {};
  Ref<TransactionStep> step = OpenCardBox(box, grant, std::move(visuals));
  box->set_box(visual);  // the stored step must refer to a row of the table
  return step;
}

void RewardSystem::AddFeaturedSong(const model::FeaturedSongRewardTO& reward, const Grant& grant) {
  if (!reward.BeatmapSelection) return;
  std::vector<BeatmapTemplate*> songs = reward.BeatmapSelection->beatmaps();
  std::erase(songs, nullptr);
  auto step = New<FeaturedSongTransactionStep>(songs);
  grant.transaction.AddStep(step, grant.parentStep, grant.source);
  bool isFromShop = grant.source == RewardSource::ShopFeaturedSong || grant.source == RewardSource::ShopItemList;
  for (BeatmapTemplate* song : songs)
    AddBeatmap(song, isFromShop ? config::BeatmapRewardSource::ShopFeaturedSong : GetBeatmapRewardSource(grant.source),
               grant.Below(step.get()));
}

// ---- Bundles

// A bundle that the player could not buy gives nothing.
void RewardSystem::AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant) {
  for (const Ref<LiveOpsBundleShopItem>& item : bundles->AllValidatedBundles()) {
    const model::BasePurchaseDataPayload* payload = item->PurchaseDataWrapper().Payload();
    if (item->Template->id != reward.LiveOpsBundle_id || !payload || !bundles->WhyNot(*payload).empty()) continue;
    bundles->RewardLiveOpsBundle(*item, &grant.transaction, /*completeTransaction=*/false, grant.source);
    return;
  }
}

void RewardSystem::AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  const BaseLiveOpsBundleTemplate* kind = bundle.liveOpsBundle();
  if (As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(kind)) return AddCardsBundle(bundle, grant);
  if (As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(kind))
    return AddDynamicGachaBundle(bundle, grant);
  const bool isGeneric = As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(kind);
  if (!isGeneric && !As<const liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(kind)) return;

  auto box = New<GenericBoxTransactionStep>(gameConfig->Root(), bundle.boxOpeningVisuals);
  grant.transaction.AddStep(box, grant.parentStep, grant.source);
  for (RewardTO& listed : bundle.rewards) {
    Ptr<RewardTO> reward = isGeneric ? PrepareGenericBundleReward(listed) : Ptr<RewardTO>(&listed);
    if (reward) Give(*reward, grant.Below(box.get()));
  }
}

// Each card reward is a box. The other rewards are shown as the content of the last box.
void RewardSystem::AddCardsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  Ref<TransactionStep> lastBox;
  for (RewardTO& reward : bundle.rewards)
    if (const auto* cards = As<model::CardRewardTO>(&reward))
      lastBox = AddCardGachaBox(cards->Card(), cards->amount, grant, bundle.boxOpeningVisuals);
  for (RewardTO& reward : bundle.rewards)
    if (!As<model::CardRewardTO>(&reward)) Give(reward, grant.Below(lastBox.get()));
}

void RewardSystem::AddDynamicGachaBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  auto collection = New<GachaBoxCollectionTransactionStep>(gameConfig->Root());
  grant.transaction.AddStep(collection, grant.parentStep, grant.source);
  for (RewardTO& reward : bundle.rewards)
    if (const auto* box = As<model::GachaBoxRewardTO>(&reward); box && box->GachaBox)
      AddDynamicBox(*box, bundle, grant.Below(collection.get()));
  for (RewardTO& reward : bundle.rewards)
    if (!As<model::GachaBoxRewardTO>(&reward)) Give(reward, grant.Below(nullptr));
}

// If a box chooses its songs when it is opened, they are chosen now. Cards that cannot be given are replaced, or left
// out.
Ptr<model::BaseRewardTO> RewardSystem::PrepareGenericBundleReward(RewardTO& reward) {
  if (auto* box = As<model::GachaBoxRewardTO>(&reward);
      box && box->GachaBox && BoxTests::IsFilledWhenOpened(box->GachaBox->box()))
    gachaBoxes->EvaluateGachaBoxBeatmaps(*box->GachaBox);
  const auto* cards = As<model::CardRewardTO>(&reward);
  if (!cards || !cards->Card() || cardBoxes->CanGiveBundleCards(*cards->Card(), cards->amount)) return &reward;
  auto others = cardBoxes->TryCreateReplacementRewardTemplate(cards->Card(), cards->amount);
  if (!others) return {};
  auto replacement = RewardRecords::ForCards(reward.Root(), *others);
  replacement->Source = reward.Source;
  return replacement;
}

// Splits a box with several songs into one box for each song. Each deluxe box offers its own choice.
void RewardSystem::AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                                 const Grant& below) {
  const model::GachaBoxTO& box = *reward.GachaBox;
  if (BoxTests::IsCardRewards(&box) || !box.beatmapSelection) return AddGachaBoxRewardFromTO(reward, below);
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
      AddGachaBoxRewardFromTO(*single, below);
    } else {
      selection->beatmaps_id = {song};
      AddGachaBoxRewardFromTO(*single, below, bundle.boxOpeningVisuals);
    }
  }
}

}  // namespace lumaro::logic
