#include "logic/rewards/RewardSystem.h"

#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/boxes/CardGachaBoxSystem.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/campaign/UnlockSongProcess.h"
#include "logic/cases/CasesSystem.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/gates/HardGates.h"
#include "logic/milestones/UserStarMilestones.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rules/VexorLogicVersions.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/transactions/NoticeSteps.h"
#include "model/config/milestones.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

static constexpr const char* kChannel = "Transactions";

using Reward = IRewardSystem::Reward;
using RewardTO = IRewardSystem::RewardTO;

// ---- Giving each kind of reward

void RewardSystem::Give(Reward* reward, const Grant& grant) {
  Transaction* transaction = &grant.transaction;
  if (const auto* money = As<config::CurrencyRewardTemplate>(reward)) {
    AddCurrency(money->Currency(), money->Amount, grant);
  } else if (const auto* song = As<config::BeatmapRewardTemplate>(reward)) {
    AddBeatmap(song->Beatmap(), GetBeatmapRewardSource(grant.source), grant);
  } else if (const auto* box = As<config::GachaBoxRewardTemplate>(reward)) {
    AddGachaBox(box->GachaBox(), grant);
  } else if (const auto* cards = As<config::CardRewardTemplate>(reward)) {
    AddCardGachaBox(cards->card(), cards->amount, grant);
  } else if (const auto* venue = As<config::VenueRewardTemplate>(reward)) {
    if (venue->Venue())
      starMilestones->OnVenueRewardClaimed(*venue->Venue(), transaction, grant.parentStep, grant.source);
  } else if (const auto* gatePass = As<config::HardGatePassRewardTemplate>(reward)) {
    hardGates->Cmd_ConsumeHardGatePassReward(*gatePass, *transaction, grant.parentStep);
  } else if (As<config::SeasonSongRewardTemplate>(reward)) {
    seasons->Cmd_ClaimSeasonSongReward(transaction, grant.parentStep);
  } else if (const auto* levels = As<config::SeasonLevelRewardTemplate>(reward)) {
    seasons->Cmd_AddSeasonLevels(levels->NumLevels, transaction, grant.parentStep);
  } else if (const auto* seasonPass = As<config::SeasonPremiumPassRewardTemplate>(reward)) {
    seasons->Cmd_ClaimPremiumPass(*seasonPass, transaction, grant.parentStep, grant.source);
  } else if (const auto* bundle = As<config::LiveOpsBundleRewardTemplate>(reward)) {
    AddLiveOpsBundle(*bundle, grant);
  } else if (const auto* cosmeticBox = As<config::CosmeticGachaBoxRewardTemplate>(reward)) {
    cosmetics->Cmd_UnlockCosmetic(*cosmeticBox, transaction, grant.parentStep, grant.source);
  } else if (const auto cosmetic = reward ? FindCosmetic(*reward) : std::nullopt) {
    AddCosmetic(*cosmetic, grant);
  } else {
    Logger::ErrorCh(kChannel, 0, "Unknown BasicTemplateRewardTO type to create transaction for - ",
                    reward ? reward->Type().name : "NULL");
  }
}

void RewardSystem::Give(RewardTO& reward, const Grant& grant) {
  if (const auto* money = As<model::CurrencyRewardTO>(&reward)) {
    if (money->Currency) AddCurrency(money->Currency->currency(), money->Currency->amount, grant);
  } else if (const auto* song = As<model::BeatmapRewardTO>(&reward)) {
    const bool hasOwnSource = song->RewardedSource != config::BeatmapRewardSource::NA;
    AddBeatmap(song->Beatmap(), hasOwnSource ? song->RewardedSource : GetBeatmapRewardSource(grant.source), grant);
  } else if (const auto* box = As<model::GachaBoxRewardTO>(&reward)) {
    AddGachaBoxRewardFromTO(*box, grant);
  } else if (const auto* cards = As<model::CardRewardTO>(&reward)) {
    AddCardGachaBox(cards->Card(), cards->amount, grant);
  } else if (const auto* featured = As<model::FeaturedSongRewardTO>(&reward)) {
    AddFeaturedSong(*featured, grant);
  } else if (const auto* bundle = As<model::LiveOpsBundleRewardTO>(&reward)) {
    AddLiveOpsBundle(*bundle, grant);
  } else if (const auto* basic = As<model::BasicTemplateRewardTO>(&reward)) {
    Give(basic->rewardTemplate.get(), grant);
  } else if (const auto* play = As<model::UnlimitedPlayRewardTO>(&reward)) {
    hardGates->Cmd_ConsumeUnlmitedPlayReward(*play, grant.transaction, grant.parentStep);
  } else if (const auto* cosmeticBox = As<model::CosmeticGachaBoxRewardTO>(&reward)) {
    if (cosmeticBox->cosmeticGachaBoxTemplate) Give(cosmeticBox->cosmeticGachaBoxTemplate.get(), grant);
  } else if (const auto cosmetic = FindCosmetic(reward)) {
    AddCosmetic(*cosmetic, grant);
  } else {
    Logger::ErrorCh(kChannel, 0, "Unknown reward type to create transaction for - ", reward.Type().name);
  }
}

// ---- The entry points

Ref<Transaction> RewardSystem::CreateTransaction(RewardSource source) {
  Ref<Transaction> transaction = container->Create<Transaction>();
  transaction->Setup(source);
  return transaction;
}

RewardSystem::Grant RewardSystem::Begin(Ref<Transaction>& transaction, TransactionStep* parentStep,
                                        RewardSystemOptions options, std::optional<RewardSource> overrideRewardSource) {
  RewardSource source =
      overrideRewardSource ? *overrideRewardSource
      : transaction        ? transaction->Source()
                           : RewardSource::Unknown;
  if (!transaction) transaction = CreateTransaction(source);
  return {*transaction, parentStep, options, source};
}

Ref<Transaction> RewardSystem::AddRewardFromTemplate(
    Reward* reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
    std::optional<RewardSource> overrideRewardSource) {
  Ref<Transaction> into = transaction;
  Grant grant = Begin(into, parentStep, options, overrideRewardSource);
  Give(reward, grant);
  return into;
}

Ref<Transaction> RewardSystem::AddRewardFromTO(
    RewardTO& reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
    std::optional<RewardSource> overrideRewardSource) {
  Ref<Transaction> into = transaction;
  Grant grant = Begin(into, parentStep, options, overrideRewardSource);
  Give(reward, grant);
  return into;
}

Ref<Transaction> IRewardSystem::AddRewardsFromTemplate(
    const List<Reward>& rewards, Ref<Transaction> transaction, TransactionStep* parentStep, RewardSystemOptions options,
    std::optional<RewardSource> overrideRewardSource) {
  for (Reward& reward : rewards)
    transaction = AddRewardFromTemplate(&reward, transaction.get(), parentStep, options, overrideRewardSource);
  return transaction;
}
Ref<Transaction> IRewardSystem::AddRewardsFromTO(
    const List<RewardTO>& rewards, Ref<Transaction> transaction, TransactionStep* parentStep,
    RewardSystemOptions options, std::optional<RewardSource> overrideRewardSource) {
  for (RewardTO& reward : rewards)
    transaction = AddRewardFromTO(reward, transaction.get(), parentStep, options, overrideRewardSource);
  return transaction;
}

void RewardSystem::AddCurrency(config::CurrencyDefinition* currency, int amount, const Grant& grant) {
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
  seasons->Cmd_OnCurrencyGiven(currency);
  if (currency == currencies->StarCurrencyDefinition())
    Logger::Error(ErrorCodes::CanNotRewardStars, "You can no longer reward star currency.");
}

void RewardSystem::AddBeatmap(BeatmapTemplate* beatmap, config::BeatmapRewardSource source, const Grant& grant) {
  if (beatmap && !beatmaps->IsOwned(beatmap))
    unlockSong->Cmd_UnlockSong(*beatmap, source, &grant.transaction, grant.parentStep);
}

void RewardSystem::AddCosmetic(Cosmetic cosmetic, const Grant& grant) {
  CosmeticCollection& collection = cosmetics->CollectionOf(cosmetic.type);
  if (collection.DoesExist(cosmetic.id))
    collection.Cmd_Unlock(cosmetic.id, &grant.transaction, grant.parentStep, grant.source);
}

std::optional<RewardSystem::Cosmetic> RewardSystem::FindCosmetic(const Reward& reward) const {
  if (const auto* emoji = As<const config::EmojiRewardTemplate>(&reward)) {
    const auto* resolved = LiveOpsConfigExtensions::ResolveEmojiFromEmojiRewardTemplate(emojiConfig, emoji);
    return Cosmetic{CosmeticType::Emoji, resolved ? resolved->id : 0};
  }
  if (const auto* card = As<const config::CallingCardRewardTemplate>(&reward))
    return Cosmetic{CosmeticType::CallingCard, card->callingCard_id};
  if (const auto* skin = As<const config::TrackSkinRewardTemplate>(&reward))
    return Cosmetic{CosmeticType::TrackSkin, skin->trackSkin_id};
  if (const auto* icon = As<const config::ProfileIconRewardTemplate>(&reward))
    return Cosmetic{CosmeticType::ProfileIcon, icon->profileIcon_id};
  return {};
}

std::optional<RewardSystem::Cosmetic> RewardSystem::FindCosmetic(const RewardTO& reward) {
  if (const auto* emoji = As<const model::EmojiRewardTO>(&reward))
    return Cosmetic{CosmeticType::Emoji, emoji->emojiTemplate_id};
  if (const auto* card = As<const model::CallingCardRewardTO>(&reward))
    return Cosmetic{CosmeticType::CallingCard, card->callingCardTemplate_id};
  if (const auto* skin = As<const model::TrackSkinRewardTO>(&reward))
    return Cosmetic{CosmeticType::TrackSkin, skin->trackSkinTemplate_id};
  if (const auto* icon = As<const model::ProfileIconRewardTO>(&reward))
    return Cosmetic{CosmeticType::ProfileIcon, icon->profileIconTemplate_id};
  return {};
}

// ---- Stored rewards

Ptr<RewardTO> RewardSystem::CalculateRewardTOFromTemplate(Reward* reward) {
  Ptr<RewardTO> record = reward ? CreateRecord(*reward) : Ptr<RewardTO>();
  if (record) record->Source = RewardSource::IAP;
  return record;
}

Ptr<RewardTO> RewardSystem::CreateRecord(Reward& reward) {
  DrovikRoot& root = gameConfig->Root();
  if (const auto* song = As<config::BeatmapRewardTemplate>(&reward)) return RewardRecords::ForBeatmap(root, *song);
  if (const auto* money = As<config::CurrencyRewardTemplate>(&reward)) return RewardRecords::ForCurrency(root, *money);
  if (const auto* box = As<config::GachaBoxRewardTemplate>(&reward)) {
    auto record = New<model::GachaBoxRewardTO>(root);
    if (box->GachaBox()) record->GachaBox = gachaBoxes->GenerateGachaBox(*box->GachaBox());
    return record;
  }
  if (const auto* featured = As<config::FeaturedSongRewardTemplate>(&reward)) {
    auto record = New<model::FeaturedSongRewardTO>(root);
    auto evaluator = container->Create<FeaturedSongBeatmapRatingEvaluator>();
    record->BeatmapPicker = featured->BeatmapPicker;
    record->BeatmapSelection = picker->Evaluate(featured->BeatmapPicker.get(), evaluator.get());
    return record;
  }
  if (Ptr<RewardTO> cosmetic = RewardRecords::ForCosmetic(root, reward)) return cosmetic;
  if (playerData->GameLogicVersion() < VexorLogicVersions::VERSION_14_0_0) return {};
  return RewardRecords::ForTemplate(root, reward);
}

// ---- Checks

bool RewardSystem::HasContentToBeRewarded(Reward& reward) {
  if (auto cosmetic = FindCosmetic(reward))
    return cosmetics->CollectionOf(cosmetic->type).DoesExist(cosmetic->id) &&
           !cosmetics->CollectionOf(cosmetic->type).IsUnlocked(cosmetic->id);
  if (const auto* box = As<config::CosmeticGachaBoxRewardTemplate>(&reward))
    return cosmetics->HasContentToBeRewarded(*box);
  if (const auto* song = As<config::BeatmapRewardTemplate>(&reward))
    return campaignSongs->IsUserPlayable(song->Beatmap()) && !beatmaps->IsOwned(song->Beatmap());
  if (const auto* box = As<config::GachaBoxRewardTemplate>(&reward))
    return box->GachaBox() && gachaBoxes->HasSongToGiveFromGachaBox(*box->GachaBox());
  if (const auto* cards = As<config::CardRewardTemplate>(&reward)) return cases->CanGetMoreCardsOfType(cards->card());
  return !As<config::SeasonSongRewardTemplate>(&reward) || seasons->HasSeasonSongToGive();
}

bool RewardSystem::HasContentToBeRewarded(const RewardTO& reward) {
  if (const auto* box = As<const model::GachaBoxRewardTO>(&reward))
    return box->GachaBox && gachaBoxes->HasSongToGiveFromGachaBoxTO(*box->GachaBox);
  const auto* song = As<const model::BeatmapRewardTO>(&reward);
  return !song || (campaignSongs->IsUserPlayable(song->Beatmap()) && !beatmaps->IsOwned(song->Beatmap()));
}

// False for a cosmetic, although it can be replaced. Prize wheels and seasons use their own replacements then.
bool RewardSystem::HasReplacementReward(const Reward& reward) {
  if (const auto* box = As<const config::GachaBoxRewardTemplate>(&reward))
    return cardBoxes->CanGiveReplacementCardReward(*box) || gachaBoxes->CanGiveReplacementReward(*box);
  const auto* cards = As<const config::CardRewardTemplate>(&reward);
  return cards && cardBoxes->CanGiveReplacementCardReward(cards->card(), cards->amount);
}

Ptr<Reward> RewardSystem::TryCreateReplacementRewardTemplate(const Reward& reward) {
  if (const auto* box = As<const config::GachaBoxRewardTemplate>(&reward)) {
    if (auto otherCards = cardBoxes->TryCreateReplacementRewardTemplate(*box)) return otherCards;
    return gachaBoxes->TryCreateReplacementRewardTemplate(*box);
  }
  if (const auto* cards = As<const config::CardRewardTemplate>(&reward))
    return cardBoxes->TryCreateReplacementRewardTemplate(cards->card(), cards->amount);
  if (const auto cosmetic = FindCosmetic(reward)) {
    auto others = cosmetics->TryCreateReplacementCosmeticGachaBox(cosmetic->type, cosmetic->id);
    if (cosmetics->HasContentToBeRewarded(*others)) return others;
  }
  return {};
}

Ptr<Reward> RewardSystem::FindRewardToGive(Reward& reward) {
  if (HasContentToBeRewarded(reward)) return &reward;
  if (Ptr<Reward> other = TryCreateReplacementRewardTemplate(reward)) return other;
  return gachaBoxes->TryFindSongReplacementReward();
}

config::BeatmapRewardSource RewardSystem::GetBeatmapRewardSource(RewardSource source) {
  using From = RewardSource;
  using To = config::BeatmapRewardSource;
  switch (source) {
    case From::ProfileStart: return To::FTUEStartingRewards;
    case From::Cheat: return To::Cheat;
    case From::ClaimableReward: return To::Gift;
    case From::SongRemoval:
    case From::BeatmapReplacement: return To::SongReplacement;
    case From::StarMilestone: return To::StarMilestone;
    case From::DeeplinkReward: return To::DeeplinkReward;
    case From::AppleMusicSyncReward: return To::AppleMusicSyncReward;
    case From::FreeSongChoicePromoReward: return To::FreeSongChoicePromoReward;
    case From::SeasonChangeReward:
    case From::SeasonLevelFreeReward:
    case From::SeasonLevelPremiumReward:
    case From::SeasonBuyLevel: return To::SeasonPassLevel;
    case From::LiveOpsBundle: return To::LiveOpsBundle;
    case From::SongLeaderboardEvent:
    case From::SongLeaderboardEventBuySong:
    case From::SongLeaderboardEventBuyAttempt:
    case From::SongLeaderboardEventBuyTicket: return To::SongLeaderboardEvent;
    case From::SongLeaderboardEventWheelPrize: return To::SongLeaderboardEventRank;
    case From::AdTotaliserReward: return To::AdTotaliser;
    case From::TotaliserEventReward: return To::TotaliserEvent;
    case From::ReactivationBundle: return To::ReactivationBundle;
    default: return To::NA;
  }
}

}  // namespace lumaro::logic
