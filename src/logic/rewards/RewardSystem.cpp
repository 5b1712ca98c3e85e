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
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/transactions/NoticeSteps.h"
#include "model/config/milestones.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

static constexpr const char* kChannel = "Transactions";
using Grant = RewardSystem::Grant;
using Reward = IRewardSystem::Reward;
using RewardTO = IRewardSystem::RewardTO;

// ---- What each kind gives

template <class T> struct OwnerOf;
template <class M, class C> struct OwnerOf<M C::*> {
  using Type = C;
};

template <class TBase, auto Id, CosmeticType Type>
static void GiveCosmetic(RewardSystem& rewards, const TBase& reward, const Grant& grant) {
  rewards.AddCosmetic(Type, static_cast<const typename OwnerOf<decltype(Id)>::Type&>(reward).*Id, grant);
}

static constexpr struct {
  const TypeInfo* kind;
  void (*give)(RewardSystem&, const Reward&, const Grant&);
} kTemplates[] = {
    {&config::CurrencyRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       const auto& money = static_cast<const config::CurrencyRewardTemplate&>(reward);
       rewards.AddCurrency(money.Currency(), money.Amount, grant);
     }},
    {&config::BeatmapRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddBeatmap(static_cast<const config::BeatmapRewardTemplate&>(reward).Beatmap(),
                          RewardSystem::GetBeatmapRewardSource(grant.source), grant);
     }},
    {&config::GachaBoxRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddGachaBox(static_cast<const config::GachaBoxRewardTemplate&>(reward).GachaBox(), grant);
     }},
    {&config::CardRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       const auto& cards = static_cast<const config::CardRewardTemplate&>(reward);
       rewards.AddCardGachaBox(cards.card(), cards.amount, grant);
     }},
    {&config::VenueRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddVenue(static_cast<const config::VenueRewardTemplate&>(reward).Venue(), grant);
     }},
    {&config::HardGatePassRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddHardGatePass(static_cast<const config::HardGatePassRewardTemplate&>(reward), grant);
     }},
    {&config::SeasonSongRewardTemplate::info,
     [](RewardSystem& rewards, const Reward&, const Grant& grant) { rewards.AddSeasonSong(grant); }},
    {&config::SeasonLevelRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddSeasonLevels(static_cast<const config::SeasonLevelRewardTemplate&>(reward).NumLevels, grant);
     }},
    {&config::SeasonPremiumPassRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddSeasonPass(static_cast<const config::SeasonPremiumPassRewardTemplate&>(reward), grant);
     }},
    {&config::LiveOpsBundleRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddLiveOpsBundle(static_cast<const config::LiveOpsBundleRewardTemplate&>(reward), grant);
     }},
    {&config::EmojiRewardTemplate::info,
     GiveCosmetic<Reward, &config::EmojiRewardTemplate::emoji_id, CosmeticType::Emoji>},
    {&config::CallingCardRewardTemplate::info,
     GiveCosmetic<Reward, &config::CallingCardRewardTemplate::callingCard_id, CosmeticType::CallingCard>},
    {&config::TrackSkinRewardTemplate::info,
     GiveCosmetic<Reward, &config::TrackSkinRewardTemplate::trackSkin_id, CosmeticType::TrackSkin>},
    {&config::ProfileIconRewardTemplate::info,
     GiveCosmetic<Reward, &config::ProfileIconRewardTemplate::profileIcon_id, CosmeticType::ProfileIcon>},
    {&config::CosmeticGachaBoxRewardTemplate::info,
     [](RewardSystem& rewards, const Reward& reward, const Grant& grant) {
       rewards.AddCosmeticBox(static_cast<const config::CosmeticGachaBoxRewardTemplate&>(reward), grant);
     }},
};

static constexpr struct {
  const TypeInfo* kind;
  void (*give)(RewardSystem&, const RewardTO&, const Grant&);
} kRecords[] = {
    {&model::CurrencyRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       const auto& money = static_cast<const model::CurrencyRewardTO&>(reward).Currency;
       if (money) rewards.AddCurrency(money->currency(), money->amount, grant);
     }},
    {&model::BeatmapRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       const auto& song = static_cast<const model::BeatmapRewardTO&>(reward);
       bool isUnsaid = song.RewardedSource == config::BeatmapRewardSource::NA;
       rewards.AddBeatmap(
           song.Beatmap(), isUnsaid ? RewardSystem::GetBeatmapRewardSource(grant.source) : song.RewardedSource, grant);
     }},
    {&model::GachaBoxRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       rewards.AddGachaBoxRewardFromTO(static_cast<const model::GachaBoxRewardTO&>(reward), grant);
     }},
    {&model::CardRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       const auto& cards = static_cast<const model::CardRewardTO&>(reward);
       rewards.AddCardGachaBox(cards.Card(), cards.amount, grant);
     }},
    {&model::FeaturedSongRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       rewards.AddFeaturedSong(static_cast<const model::FeaturedSongRewardTO&>(reward), grant);
     }},
    {&model::LiveOpsBundleRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       rewards.AddLiveOpsBundle(static_cast<const model::LiveOpsBundleRewardTO&>(reward), grant);
     }},
    {&model::EmojiRewardTO::info, GiveCosmetic<RewardTO, &model::EmojiRewardTO::emojiTemplate_id, CosmeticType::Emoji>},
    {&model::CallingCardRewardTO::info,
     GiveCosmetic<RewardTO, &model::CallingCardRewardTO::callingCardTemplate_id, CosmeticType::CallingCard>},
    {&model::TrackSkinRewardTO::info,
     GiveCosmetic<RewardTO, &model::TrackSkinRewardTO::trackSkinTemplate_id, CosmeticType::TrackSkin>},
    {&model::ProfileIconRewardTO::info,
     GiveCosmetic<RewardTO, &model::ProfileIconRewardTO::profileIconTemplate_id, CosmeticType::ProfileIcon>},
    {&model::CosmeticGachaBoxRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       if (const auto& box = static_cast<const model::CosmeticGachaBoxRewardTO&>(reward).cosmeticGachaBoxTemplate)
         rewards.AddCosmeticBox(*box, grant);
     }},
    {&model::UnlimitedPlayRewardTO::info,
     [](RewardSystem& rewards, const RewardTO& reward, const Grant& grant) {
       rewards.AddUnlimitedPlay(static_cast<const model::UnlimitedPlayRewardTO&>(reward), grant);
     }},
};

// ---- Grants

Ref<Transaction> RewardSystem::CreateTransaction(RewardSource source) {
  Ref<Transaction> transaction = container->Create<Transaction>();
  transaction->Setup(source);
  return transaction;
}

Grant RewardSystem::Begin(Ref<Transaction>& transaction, TransactionStep* parentStep, RewardSystemOptions options,
                          std::optional<RewardSource> overrideRewardSource) {
  RewardSource source =
      overrideRewardSource ? *overrideRewardSource
      : transaction        ? transaction->Source()
                           : RewardSource::Unknown;
  if (!transaction) transaction = CreateTransaction(source);
  return {*transaction, parentStep, options, source};
}

// Some kinds are not given this way, and newer versions may know more.
template <class Table, class Record>
static void Give(const Table& table, RewardSystem& rewards, const Record& reward, const Grant& grant) {
  for (auto& row : table)
    if (row.kind == &reward.Type()) return row.give(rewards, reward, grant);
  Logger::ErrorCh(kChannel, 0, "Unknown reward type to create transaction for -", reward.Type().name);
}

Ref<Transaction> RewardSystem::AddRewardFromTemplate(
    Reward* reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
    std::optional<RewardSource> overrideRewardSource) {
  Ref<Transaction> into = transaction;
  Grant grant = Begin(into, parentStep, options, overrideRewardSource);
  if (reward) Give(kTemplates, *this, *reward, grant);
  else Logger::ErrorCh(kChannel, 0, "Unknown BasicTemplateRewardTO type to create transaction for - NULL");
  return into;
}

Ref<Transaction> RewardSystem::AddRewardFromTO(
    RewardTO& reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
    std::optional<RewardSource> overrideRewardSource) {
  if (auto* basic = As<model::BasicTemplateRewardTO>(&reward))
    return AddRewardFromTemplate(basic->rewardTemplate.get(), transaction, parentStep, options, overrideRewardSource);
  Ref<Transaction> into = transaction;
  Grant grant = Begin(into, parentStep, options, overrideRewardSource);
  Give(kRecords, *this, reward, grant);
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
  if (campaignGachaBoxes->IsCurrencyForCampaignGachaBoxes(currency) && amount > 0)
    campaignGachaBoxes->Cmd_AddCurrency(*currency, amount, &grant.transaction, grant.parentStep, grant.source);
  const auto* renaming = gameConfig->ShopSettings ? gameConfig->ShopSettings->PlayerNameChangeSettings.get() : nullptr;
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

void RewardSystem::AddVenue(config::VenueTemplate* venue, const Grant& grant) {
  if (venue) starMilestones->OnVenueRewardClaimed(*venue, &grant.transaction, grant.parentStep, grant.source);
}

void RewardSystem::AddHardGatePass(const config::HardGatePassRewardTemplate& pass, const Grant& grant) {
  hardGates->Cmd_ConsumeHardGatePassReward(pass, grant.transaction, grant.parentStep);
}

void RewardSystem::AddSeasonLevels(int count, const Grant& grant) {
  seasons->Cmd_AddSeasonLevels(count, &grant.transaction, grant.parentStep);
}
void RewardSystem::AddSeasonSong(const Grant& grant) {
  seasons->Cmd_ClaimSeasonSongReward(&grant.transaction, grant.parentStep);
}
void RewardSystem::AddSeasonPass(const config::SeasonPremiumPassRewardTemplate& pass, const Grant& grant) {
  seasons->Cmd_ClaimPremiumPass(pass, &grant.transaction, grant.parentStep, grant.source);
}

void RewardSystem::AddCosmetic(CosmeticType type, std::uint32_t id, const Grant& grant) {
  CosmeticCollection& collection = cosmetics->CollectionOf(type);
  if (collection.DoesExist(id)) collection.Cmd_Unlock(id, &grant.transaction, grant.parentStep, grant.source);
}

void RewardSystem::AddCosmeticBox(const config::CosmeticGachaBoxRewardTemplate& box, const Grant& grant) {
  cosmetics->Cmd_UnlockCosmetic(box, &grant.transaction, grant.parentStep, grant.source);
}

void RewardSystem::AddUnlimitedPlay(const model::UnlimitedPlayRewardTO& reward, const Grant& grant) {
  hardGates->Cmd_ConsumeUnlmitedPlayReward(reward, grant.transaction, grant.parentStep);
}

// ---- Questions

struct CosmeticOfReward {
  CosmeticType type;
  std::uint32_t id;
};
static std::optional<CosmeticOfReward> FindCosmetic(const Reward& reward) {
  if (const auto* emoji = As<const config::EmojiRewardTemplate>(&reward))
    return CosmeticOfReward{CosmeticType::Emoji, emoji->emoji_id};
  if (const auto* card = As<const config::CallingCardRewardTemplate>(&reward))
    return CosmeticOfReward{CosmeticType::CallingCard, card->callingCard_id};
  if (const auto* skin = As<const config::TrackSkinRewardTemplate>(&reward))
    return CosmeticOfReward{CosmeticType::TrackSkin, skin->trackSkin_id};
  if (const auto* icon = As<const config::ProfileIconRewardTemplate>(&reward))
    return CosmeticOfReward{CosmeticType::ProfileIcon, icon->profileIcon_id};
  return {};
}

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

Ptr<Reward> RewardSystem::TryCreateReplacementRewardTemplate(const Reward& reward) {
  if (const auto* cards = As<const config::CardRewardTemplate>(&reward))
    return cardBoxes->TryCreateReplacementRewardTemplate(cards->card(), cards->amount);
  if (auto cosmetic = FindCosmetic(reward)) return cosmetics->TryCreateReplacementBox(cosmetic->type, cosmetic->id);
  const auto* box = As<const config::GachaBoxRewardTemplate>(&reward);
  if (!box) return {};
  if (auto otherCards = cardBoxes->TryCreateReplacementRewardTemplate(*box)) return otherCards;
  return gachaBoxes->TryCreateReplacementRewardTemplate(*box);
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
