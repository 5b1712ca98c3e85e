// Rewards that hold others: boxes of songs, cards, and bundles of all kinds.
#include "data/ProtoInput.h"
#include "logic/boxes/BoxSteps.h"
#include "logic/boxes/CardGachaBoxSystem.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "logic/bundles/LiveOpsBundlesSystem.h"
#include "logic/campaign/BeatmapPickerSystem.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/cases/CasesSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro::logic {

using Grant = RewardSystem::Grant;

static Grant Below(Ref<TransactionStep> step, const Grant& grant) {
  return {grant.transaction, step.get(), grant.options, grant.source};
}

// ---- Boxes

void RewardSystem::AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant) {
  Ptr<model::GachaBoxTO> made = box ? gachaBoxes->GenerateGachaBox(*box) : Ptr<model::GachaBoxTO>();
  if (!made)
    return Logger::WarnCh("Transactions", "Tried to generate a gacha box but it failed. Not rewarding anything.");
  if (BoxTests::IsFilledWhenOpened(box) && !BoxTests::IsRewardsPopulated(made.get())) return Open(made, grant);
  auto reward = New<model::GachaBoxRewardTO>(made->Root());
  reward->GachaBox = made;
  reward->Source = grant.source;
  AddGachaBoxRewardFromTO(*reward, grant);
}

// A gift is opened at once, except a wish-list box of a player who has not wished for enough.
void RewardSystem::Open(Ptr<model::GachaBoxTO> box, const Grant& grant) {
  bool hasCards = BoxTests::TestIsCardBox(box->box());
  RewardSource source = grant.transaction.Source();
  if (!hasCards && BoxTests::TestIsWishlistBox(box.get()) && !likedBeatmaps->HasEnoughLikedSongsToOpen())
    return grant.transaction.AddStep(New<LikeSongsToOpenWishlistTransactionStep>(box), grant.parentStep, source);
  auto step = New<GachaBoxTransactionStep>(box);
  grant.transaction.AddStep(step, grant.parentStep, source);
  if (hasCards) {
    gachaBoxes->EvaluateGachaBoxBeatmaps(*box);
    return cardBoxes->Cmd_PopulateCards(*box, step.get(), /*allowAutoClaim=*/true);
  }
  gachaBoxes->EvaluateGachaBoxBeatmaps(*box, VexorRandom(randoms->GetNextRandomSongSeed()));
  if (!box->beatmapSelection) return;
  for (BeatmapTemplate* beatmap : box->beatmapSelection->beatmaps())
    if (IsApproved(beatmap)) AddBeatmap(beatmap, config::BeatmapRewardSource::NA, Below(step, grant));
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
    AddBeatmap(beatmap, SongSourceOfBox(grant.source), Below(step, grant));
}

// Cards come in a box of their own, so that there is something to open.
Ref<TransactionStep> RewardSystem::AddCardGachaBox(
    config::CardTemplate* card, int amount, const Grant& grant, Ptr<config::BoxOpeningVisual> visuals) {
  config::GachaBoxTemplate* looks =
      gameConfig->GachaBoxSettings ? gameConfig->GachaBoxSettings->cardRewardGachaBoxVisualTemplate() : nullptr;
  if (amount < 1 || !card || !looks) return {};
  auto box = New<model::GachaBoxTO>(looks->Root());
  box->set_box(looks);
  auto step = New<GachaBoxTransactionStep>(box, std::move(visuals));
  grant.transaction.AddStep(step, grant.parentStep, grant.transaction.Source());
  cardBoxes->Cmd_PopulateFixedCards(*box, *card, amount, *step);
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
               Below(step, grant));
}

// ---- Rewards that wait

Ptr<model::BaseRewardTO> RewardSystem::CalculateRewardTOFromTemplate(Reward* reward) {
  if (!reward) return {};
  DrovikRoot& root = gameConfig->Root();
  Ptr<RewardTO> record;
  auto make = [&]<class T>(auto fill) {
    auto made = New<T>(root);
    fill(*made);
    record = made;
  };
  if (const auto* song = As<config::BeatmapRewardTemplate>(reward))
    make.operator()<model::BeatmapRewardTO>([&](auto& to) { to.Beatmap_id = song->Beatmap_id; });
  else if (const auto* money = As<config::CurrencyRewardTemplate>(reward))
    make.operator()<model::CurrencyRewardTO>([&](auto& to) {
      if (money->Currency()) to.Currency = CurrencyAmounts::Create(*money->Currency(), money->Amount);
    });
  else if (const auto* box = As<config::GachaBoxRewardTemplate>(reward))
    make.operator()<model::GachaBoxRewardTO>([&](auto& to) {
      if (box->GachaBox()) to.GachaBox = gachaBoxes->GenerateGachaBox(*box->GachaBox());
    });
  else if (const auto* featured = As<config::FeaturedSongRewardTemplate>(reward))
    make.operator()<model::FeaturedSongRewardTO>([&](auto& to) {
      to.BeatmapPicker = featured->BeatmapPicker;
      to.BeatmapSelection = picker->Evaluate(
          featured->BeatmapPicker.get(), container->Create<FeaturedSongBeatmapRatingEvaluator>().get());
    });
  else make.operator()<model::BasicTemplateRewardTO>([&](auto& to) { to.rewardTemplate = reward; });
  record->Source = RewardSource::IAP;
  return record;
}

// ---- Bundles

void RewardSystem::AddAll(const model::LiveOpsBundleRewardTO& bundle, const Grant& below, auto isWanted) {
  for (RewardTO& reward : bundle.rewards)
    if (isWanted(reward)) AddRewardFromTO(reward, &below.transaction, below.parentStep, below.options, below.source);
}

void RewardSystem::AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant) {
  if (reward.LiveOpsBundle())
    bundles->Cmd_RewardLiveOpsBundle(*reward.LiveOpsBundle(), grant.transaction, grant.parentStep, grant.source);
}

void RewardSystem::AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant) {
  const auto* kind = bundle.liveOpsBundle();
  if (!kind) return;
  auto all = [](auto&) { return true; };
  auto openBox = [&](auto step) {
    grant.transaction.AddStep(step, grant.parentStep, grant.source);
    return Below(step, grant);
  };
  if (As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(kind)) {
    Ref<TransactionStep> last;
    for (RewardTO& reward : bundle.rewards)
      if (const auto* cards = As<model::CardRewardTO>(&reward))
        last = AddCardGachaBox(cards->Card(), cards->amount, grant, bundle.boxOpeningVisuals);
    AddAll(bundle, Below(last, grant), [](RewardTO& reward) { return !As<model::CardRewardTO>(&reward); });
  } else if (As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(kind)) {
    Grant below = openBox(New<GenericBoxTransactionStep>(gameConfig->Root(), bundle.boxOpeningVisuals));
    for (RewardTO& reward : bundle.rewards)
      if (Ptr<RewardTO> given = WithReplacement(reward))
        AddRewardFromTO(*given, &below.transaction, below.parentStep, below.options, below.source);
  } else if (As<const liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(kind)) {
    AddAll(bundle, openBox(New<GenericBoxTransactionStep>(gameConfig->Root(), bundle.boxOpeningVisuals)), all);
  } else if (As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(kind)) {
    Grant below = openBox(New<GachaBoxCollectionTransactionStep>(gameConfig->Root()));
    for (RewardTO& reward : bundle.rewards)
      if (const auto* box = As<model::GachaBoxRewardTO>(&reward); box && box->GachaBox)
        AddDynamicBox(*box, bundle, below);
    AddAll(bundle, Below({}, grant), [](RewardTO& reward) { return !As<model::GachaBoxRewardTO>(&reward); });
  }
}

// Cards without songs to win are exchanged; boxes that choose late choose now. None: there is nothing to give for it.
Ptr<model::BaseRewardTO> RewardSystem::WithReplacement(RewardTO& reward) {
  if (auto* box = As<model::GachaBoxRewardTO>(&reward);
      box && box->GachaBox && BoxTests::IsFilledWhenOpened(box->GachaBox->box()))
    gachaBoxes->EvaluateGachaBoxBeatmaps(*box->GachaBox);
  const auto* cards = As<model::CardRewardTO>(&reward);
  if (!cards || !cards->Card()) return &reward;
  const config::CardTemplate& card = *cards->Card();
  if (featureFlags->GiveLiveOpsCardsEvenIfNoSong()
          ? cardBoxes->CanGiveAllCards(card, cards->amount)
          : cases->CanGetMoreCardsOfType(&card))
    return &reward;
  auto others = cardBoxes->TryCreateReplacementRewardTemplate(&card, cards->amount);
  if (!others) return {};
  auto replacement = New<model::CardRewardTO>(reward.Root());
  replacement->Source = reward.Source;
  replacement->set_Card(others->card());
  replacement->amount = others->amount;
  return replacement;
}

// A box of several songs is opened song by song; each deluxe song is drawn for itself.
void RewardSystem::AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                                 const Grant& below) {
  const model::GachaBoxTO& box = *reward.GachaBox;
  if (BoxTests::IsCardRewards(&box) || !box.beatmapSelection) return AddGachaBoxRewardFromTO(reward, below);
  bool isDeluxe = BoxTests::TestIsDeluxeBox(&box);
  for (std::uint32_t song : std::vector(box.beatmapSelection->beatmaps_id)) {
    Ptr<model::GachaBoxRewardTO> single = DeepCopy(reward);
    model::BeatmapSelectionTO& selection = *single->GachaBox->beatmapSelection;
    selection.seed = 0;
    if (isDeluxe)
      picker->ReEvaluateWithFixedPullCount(selection, box.box()->BeatmapPicker->PullCount, /*forceReEvaluate=*/true);
    else selection.beatmaps_id = {song};
    AddGachaBoxRewardFromTO(*single, below, isDeluxe ? Ptr<config::BoxOpeningVisual>() : bundle.boxOpeningVisuals);
  }
}

}  // namespace lumaro::logic
