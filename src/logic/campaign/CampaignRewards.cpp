#include "logic/campaign/CampaignRewards.h"

#include "data/ProtoInput.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/config/shop.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

// ---- Money and songs

void CampaignRewards::AddCurrency(config::CurrencyDefinition* currency, int amount, const Grant& grant) {
  if (!currency) return;
  if (campaignGachaBoxes->IsCurrencyForCampaignGachaBoxes(currency))
    campaignGachaBoxes->Cmd_AddCurrency(currency, amount, &grant.transaction, grant.parentStep, grant.source);
  const auto* renaming = shopSettings->PlayerNameChangeSettings.get();
  if (renaming && currency == renaming->currency()) {
    auto notice = New<model::PlayerNameChangeTransactionStepTO>(gameConfig->Root());
    notice->amountGained = amount;
    grant.transaction.AddStep(New<PlayerNameChangeTransactionStep>(notice), grant.parentStep);
  }
  if (amount < 0 && grant.options.allowNegativeCurrencyRewards) {
    int taken = -std::max(amount, -std::numeric_limits<int>::max());
    if (grant.options.capCurrenciesAtZero) taken = std::min(taken, currencies->GetActualValue(currency));
    if (!currencies->TryDecrease(currency, taken, &grant.transaction, grant.parentStep))
      Logger::Log("Not taken, the player has less:", currency->idLabel, taken);
  } else {
    currencies->Increase(currency, amount, &grant.transaction, grant.parentStep);
  }
  for (auto step : progress->CurrencyGiven) step(*container, currency);
  if (currency == currencies->StarCurrencyDefinition())
    Logger::Error(ErrorCodes::CanNotRewardStars, "You can no longer reward star currency.");
}

void CampaignRewards::AddBeatmap(BeatmapTemplate* beatmap, config::BeatmapRewardSource source, const Grant& grant) {
  if (beatmap && !beatmaps->IsOwned(beatmap))
    unlockSong->Cmd_UnlockSong(*beatmap, source, &grant.transaction, grant.parentStep);
}

bool CampaignRewards::IsNewSong(const BeatmapTemplate* beatmap) {
  return campaignSongs->IsUserPlayable(beatmap) && !beatmaps->IsOwned(beatmap);
}

// ---- Boxes

Ptr<config::BaseRewardTemplate> CampaignRewards::FindReplacement(const config::GachaBoxTemplate& box) {
  auto reward = New<config::GachaBoxRewardTemplate>(box.Root());
  reward->GachaBox_id = box.id;
  return rewardSystem->FindRewardToGive(*reward);
}

// Bundles give cards only if the player can use all of them.
Ptr<config::BaseRewardTemplate> CampaignRewards::FindReplacement(
    const config::CardTemplate& card, int amount, bool isInBundle) {
  const Ptr<config::CardRewardTemplate> cards = cardBoxes->TryCreateReplacementRewardTemplate(&card, amount);
  if (cards && cardBoxes->CanGive(*cards->card(), cards->amount, isInBundle)) return cards;
  return rewardSystem->TryFindSongReplacementReward();
}

void CampaignRewards::AddReplacement(const Ptr<config::BaseRewardTemplate>& other, const Grant& grant) {
  if (other)
    rewardSystem->AddRewardFromTemplate(other.get(), &grant.transaction, grant.parentStep, grant.options, grant.source);
}

void CampaignRewards::AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant) {
  if (box && !gachaBoxes->HasSongToGiveFromGachaBox(*box)) return AddReplacement(FindReplacement(*box), grant);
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
void CampaignRewards::OpenGachaBox(Ptr<model::GachaBoxTO> box, const Grant& grant) {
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
  if (!BoxTests::GivesSongsAtOnce(*box)) return;
  for (BeatmapTemplate* beatmap : box->beatmapSelection->beatmaps())
    if (IsApproved(beatmap)) AddBeatmap(beatmap, config::BeatmapRewardSource::NA, grant.Below(step.get()));
}

// The evaluation draws cards, and then they are drawn again. The server also uses both seeds.
Ref<TransactionStep> CampaignRewards::OpenCardBox(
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

void CampaignRewards::AddGachaBoxRewardFromTO(
    const model::GachaBoxRewardTO& reward, const Grant& grant, Ptr<config::BoxOpeningVisual> visuals) {
  // No box could be filled if the payment for it arrived after the player had won all songs.
  if (!reward.GachaBox) return AddReplacement(rewardSystem->TryFindSongReplacementReward(), grant);
  model::GachaBoxTO& box = *reward.GachaBox;
  bool isChecked = featureFlags->RewardSystemDontAddEmptyGachaStepsFixEnabled();
  bool hasNewSong = BoxTests::HasSongs(&box) &&
                    AnyOf(box.beatmapSelection->beatmaps(), [&](auto* beatmap) { return !beatmaps->IsOwned(beatmap); });
  if (isChecked && !hasNewSong && !BoxTests::IsCardRewards(&box)) {
    Logger::InfoCh(
        "Rewarding", "Tried to create a gacha box reward but there weren't any beatmaps inside it. Aborting.");
    const bool hadSongs = box.beatmapSelection && !box.beatmapSelection->beatmaps_id.empty();
    if (hadSongs && box.box()) AddReplacement(FindReplacement(*box.box()), grant);
    return;
  }
  auto step = New<GachaBoxTransactionStep>(DeepCopy(box), std::move(visuals));
  grant.transaction.AddStep(step, grant.parentStep, grant.source);
  if (isChecked) cardBoxes->Cmd_TryAutoClaimNonChoiceCards(box, *step);
  if (!BoxTests::GivesSongsAtOnce(box)) return;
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
Ref<TransactionStep> CampaignRewards::AddCardGachaBox(
    config::CardTemplate* card, int amount, const Grant& grant, Ptr<config::BoxOpeningVisual> visuals) {
  const auto* settings = gameConfig->GachaBoxSettings.get();
  config::GachaBoxTemplate* visual = settings ? settings->cardRewardGachaBoxVisualTemplate() : nullptr;
  if (amount < 1 || !card || !visual) return {};
  const bool isInBundle = grant.transaction.Source() == RewardSource::LiveOpsBundle;
  if (!cardBoxes->CanGive(*card, amount, isInBundle)) {
    AddReplacement(FindReplacement(*card, amount, isInBundle), grant);
    return {};
  }
  Ptr<model::GachaBoxTO> box = gachaBoxes->GenerateGachaBox(*CreateFixedCardsBox(*visual, *card, amount));
  if (!box || !BoxTests::IsFilledWhenOpened(visual) || !BoxTests::TestIsCardBox(visual)) return {};
  Ref<TransactionStep> step = OpenCardBox(box, grant, std::move(visuals));
  box->set_box(visual);  // the stored step must refer to a row of the table
  return step;
}

void CampaignRewards::AddFeaturedSong(const model::FeaturedSongRewardTO& reward, const Grant& grant) {
  if (!reward.BeatmapSelection) return;
  std::vector<BeatmapTemplate*> songs = reward.BeatmapSelection->beatmaps();
  auto step = New<FeaturedSongTransactionStep>(songs);
  grant.transaction.AddStep(step, grant.parentStep, grant.source);
  bool isFromShop = grant.source == RewardSource::ShopFeaturedSong || grant.source == RewardSource::ShopItemList;
  for (BeatmapTemplate* song : songs)
    AddBeatmap(
        song,
        isFromShop ? config::BeatmapRewardSource::ShopFeaturedSong : RewardSystem::GetBeatmapRewardSource(grant.source),
        grant.Below(step.get()));
}

}  // namespace lumaro::logic
