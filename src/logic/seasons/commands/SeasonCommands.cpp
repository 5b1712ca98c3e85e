#include "logic/seasons/commands/SeasonCommands.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

VexorResult Season_BuyLevel_VexorAuditCmd::Execute(const commands::Season_BuyLevel_VexorAudit&) {
  int current = seasons->LevelIndex(), next = current + 1;
  model::CurrencyAmountTO* cost = seasons->TryGetSkipLevelCost();
  // Without a season there is no price either.
  Require(cost, ErrorCodes::Season_NotForSale, "Currently level index '", current, "' can not be bought.");
  Require(next < seasons->NumLevels(), ErrorCodes::Season_InvalidLevel, "Invalid season pass level to buy.");
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SeasonBuyLevel);
  Require(currencies->TryDecrease(cost->currency(), cost->amount, transaction.get()), ErrorCodes::CanNotAfford,
          "Can not afford to buy season pass level.");

  if (analytics->Enabled) {
    auto event = currencies->CreatePurchaseAnalytic("SeasonLevelSkip", cost->currency(), cost->amount);
    currencies->AddCommonCurrenciesToAnalyticEvent(*event);
    seasons->PopulateBasicSeasonAnalytics(*event);
    analytics->Track(event);
  }
  currencies->Increase(
      seasons->SeasonPointsCurrency(),
      seasons->GetPointsRequiredForIndex(next) - seasons->GetPointsRequiredForIndex(current), transaction.get());
  season->Cmd_SetPassLevel(next);
  events->Dispatch(Season_LeveledUpEvent{
      seasons->ActiveSeason(), next, /*UsedGems=*/true, AuditHelpers::GetBalanceChanges(transaction.get())});
  // The points can also reach the level after it. Without the pass, those above the last regular level would be lost.
  if (seasons->PremiumPassActive() || seasons->GetCanSkipLevel(next))
    season->Cmd_OnCurrencyGiven(seasons->SeasonPointsCurrency());
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
  return VexorResult::CreateSuccess();
}

VexorResult Season_ClaimLevel_VexorAuditCmd::Execute(const commands::Season_ClaimLevel_VexorAudit& audit) {
  using enum UserSeasons::LevelStatus;
  int level = audit.levelIndex;
  auto pointer = seasons->CreateRewardPointer(
      level, audit.premiumReward ? UserSeasons::RewardType::Premium : UserSeasons::RewardType::Free);
  Require(pointer.Level(), ErrorCodes::NullRef, "SeasonPass_ClaimLevel_VexorAudit.level is null. levelIndex: ", level);
  switch (seasons->GetPassLevelStatus(pointer)) {
    case Invalid:
      return VexorResult::CreateFail(
          ErrorCodes::Season_InvalidLevel,
          Concat("Invalid season pass level (out of range). active season id: ", pointer.Season->idLabel));
    case NotReached:
      return VexorResult::CreateFail(
          ErrorCodes::Season_LevelNotReached,
          Concat("Season level not reached. Level: ", level, ". season points: ", seasons->SeasonPoints()));
    case Claimed:
      return VexorResult::CreateFail(
          ErrorCodes::Season_LevelAlreadyClaimed, Concat("Season level already claimed: ", level));
    case CanClaim: break;
  }
  Ptr<config::BaseRewardTemplate> reward = rewardSystem->FindRewardToGive(*pointer.GetReward());
  Require(reward, ErrorCodes::Season_NothingToGive,
          "Level reward can not be claimed due to HasContentToBeRewarded check. lvl index: ", level,
          ", type:", EnumName(pointer.RewardType));

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(
      audit.premiumReward ? RewardSource::SeasonLevelPremiumReward : RewardSource::SeasonLevelFreeReward);
  seasons->GetClaimedListToUse(pointer.RewardType).push_back(pointer.GetLevelIdForStorage());
  auto& tracking = transaction->GetOrCreateSeasonTrackingData();
  tracking.activeSeason_id = pointer.Season->id;
  tracking.seasonLevelIndex = level;
  rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
  events->Dispatch(
      Season_LevelRewardClaimedEvent{pointer, transaction, reward, AuditHelpers::GetBalanceChanges(transaction.get())});
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

VexorResult Season_UpdateSeason_VexorAuditCmd::Execute(const commands::Season_UpdateSeason_VexorAudit&) {
  LiveOpsSeasonTemplate *last = seasons->ActiveSeason(), *next = seasons->FindSeasonNow();
  Require(last != next, ErrorCodes::Season_NothingToChange, "Not expecting to change season at this time. ",
          time->Timestamp().ToString(), " activeSeason: ", next ? next->idLabel : "NULL");
  model::PlayerSeasonsTO& data = seasons->Data();
  data.levelIndex = 0;
  data.claimedFreeLevels.clear();
  data.claimedPremiumLevels.clear();
  data.knownFreeRewards.clear();
  data.knownPremiumRewards.clear();
  season->Cmd_SetPremiumPassActive(false);
  data.season_id = 0;
  if (next) Begin(*next);
  for (auto step : progress->SeasonChanged) step(*container);
  events->Dispatch(Season_SeasonChangedEvent{last, next});
  return VexorResult::CreateSuccess();
}

void Season_UpdateSeason_VexorAuditCmd::Begin(LiveOpsSeasonTemplate& next) {
  seasons->Data().set_season(&next);
  seasons->Data().levelIndex = seasons->FindLevelIndexForPoints(0);
  seasons->Data().premiumPassActive = featureFlags->TavrinOnlyMergedTourPass();
  currencies->Set(seasons->SeasonPointsCurrency(), 0, nullptr);
  for (const config::FtueFlag* flag : settings->ftueFlagsToResetOnSeasonStart()) ftueFlags->ClearFlag(flag);
  season->Cmd_FollowLevels();
}

}  // namespace lumaro::logic
