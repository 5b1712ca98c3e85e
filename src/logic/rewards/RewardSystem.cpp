#include "logic/rewards/RewardSystem.h"

#include "logic/platform/VexorLogicVersions.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rewards/StoredRewardKind.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

static constexpr const char* kChannel = "Transactions";

using Reward = IRewardSystem::Reward;
using RewardTO = IRewardSystem::RewardTO;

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

// ---- Giving

void RewardSystem::Give(Reward* reward, const Grant& grant) {
  const RewardKind* kind = reward ? RewardKind::Find(reward->Type()) : nullptr;
  if (kind && kind->give) return kind->give(*reward, *this, grant);
  Logger::ErrorCh(kChannel, 0, "Unknown BasicTemplateRewardTO type to create transaction for - ",
                  reward ? reward->Type().name : "NULL");
}

void RewardSystem::Give(RewardTO& reward, const Grant& grant) {
  if (const StoredRewardKind* kind = StoredRewardKind::Find(reward.Type())) return kind->give(reward, *this, grant);
  Logger::ErrorCh(kChannel, 0, "Unknown reward type to create transaction for - ", reward.Type().name);
}

// ---- Questions about a reward

Ptr<RewardTO> RewardSystem::CalculateRewardTOFromTemplate(Reward* reward) {
  if (!reward) return {};
  const RewardKind& kind = RewardKind::Of(*reward);
  Ptr<RewardTO> record;
  if (kind.store) record = kind.store(*reward, *this);
  else if (playerData->GameLogicVersion() >= VexorLogicVersions::VERSION_14_0_0)
    record = RewardRecords::ForTemplate(gameConfig->Root(), *reward);
  if (record) record->Source = RewardSource::IAP;
  return record;
}

bool RewardSystem::HasContentToBeRewarded(Reward& reward) { return RewardKind::Of(reward).hasContent(reward, *this); }

bool RewardSystem::HasContentToBeRewarded(const RewardTO& reward) {
  return StoredRewardKind::Of(reward).hasContent(reward, *this);
}

// False for a cosmetic, although it can be replaced. Prize wheels and seasons use their own replacements then.
bool RewardSystem::HasReplacementReward(const Reward& reward) {
  return !RewardKind::Of(reward).isCosmetic && TryCreateReplacementRewardTemplate(reward);
}

Ptr<Reward> RewardSystem::TryCreateReplacementRewardTemplate(const Reward& reward) {
  return RewardKind::Of(reward).replace(reward, *this);
}

Ptr<Reward> RewardSystem::FindRewardToGive(Reward& reward) {
  if (HasContentToBeRewarded(reward)) return &reward;
  if (Ptr<Reward> other = TryCreateReplacementRewardTemplate(reward)) return other;
  return TryFindSongReplacementReward();
}

Ptr<Reward> RewardSystem::TryFindSongReplacementReward() {
  if (gameConfig->CaseSettings)
    for (Reward& replacement : gameConfig->CaseSettings->songRewardReplacements)
      if (HasContentToBeRewarded(replacement)) return &replacement;
  return {};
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
