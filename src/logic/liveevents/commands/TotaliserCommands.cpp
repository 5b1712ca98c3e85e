#include "logic/liveevents/commands/TotaliserCommands.h"

#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/vantor.commands/events.h"

namespace lumaro::logic {

template <class TAudit>
VexorResult TotaliserCommand<TAudit>::Pay(int price, int code, const char* what, Transaction* transaction) {
  if (currencies->TryDecrease(currencies->HardCurrencyDefinition(), price, transaction)) return {};
  return VexorResult::CreateFail(
      code,
      Concat("Can not afford to pay to ", what, ", cost ", price, ". owned ", currencies->ActualHardCurrencyAmount()));
}

template <class TAudit>
void TotaliserCommand<TAudit>::TrackPurchase(
    const LiveOpsTotaliserEvent& event, const char* item, int quantity, int price) {
  if (!analytics->Enabled) return;
  auto purchase = currencies->CreatePurchaseAnalytic(item, currencies->HardCurrencyDefinition(), price);
  purchase->Add(AnalyticsNames::ItemQuantity, quantity);
  currencies->AddCommonCurrenciesToAnalyticEvent(*purchase);
  event.AddAnalytics(*purchase);
  analytics->Track(purchase);
}

VexorResult LiveOpsTotaliserEvent_BoostSongPoints_VexorAuditCmd::Execute(
    const commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit& audit, LiveOpsTotaliserEvent& event) {
  const config::BeatmapTemplate* song = audit.beatmap();
  float multiplier = event.Settings().gemPointsBoostMultiplier;

  Require(event.GetPointsToAddToPlayedBeatmap(*song, multiplier) != 0, ErrorCodes::TotaliserEvent_PayToSwapSongState,
          "Can not boost song points as the points to add would be 0");
  int price = event.Settings().gemPointsBoostCost;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongEnd);
  Require(Pay(price, ErrorCodes::TotaliserEvent_PayToSwapSongState, "boost song points", nullptr));
  int points = event.Cmd_AddPointsToPlayedBeatmap(*song, multiplier, *transaction);
  transaction->Complete();
  TrackPurchase(event, AnalyticsNames::TotaliserEventToken, points, price);
  dispatcher->Dispatch(TotaliserEventExtraPointsEvent{
      /*FromAd=*/false, &event.Template(), transaction, points, AuditHelpers::GetBalanceChanges(transaction.get())});
  return VexorResult::CreateSuccess();
}

// ---- Rewards

VexorResult LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAuditCmd::Execute(
    const commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit& audit, LiveOpsTotaliserEvent& event) {
  Require(event.Progress().Cmd_MarkRewardIndexClaimed(audit.rewardIndex), ErrorCodes::TotaliserEvent_ClaimReward,
          "Reward index ", audit.rewardIndex, " for event ", event.Template().idLabel, " is not collectable.");
  events->Cmd_OnRewardClaimed(event, audit.rewardIndex);
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::TotaliserEventReward);
  event.AddTrackingData(*transaction);
  Ptr<config::BaseRewardTemplate> reward = event.Progress().GetRewardAtIndex(audit.rewardIndex);
  if (reward) reward = event.Progress().FindRewardOfClaim(*reward);
  if (reward) rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
  transaction->Complete();
  if (!reward) return VexorResult::CreateSuccess();
  dispatcher->Dispatch(TotaliserEventRewardClaimedEvent{
      &event.Template(), transaction, reward, AuditHelpers::GetBalanceChanges(transaction.get()), audit.rewardIndex});
  return VexorResult::CreateSuccess();
}

// ---- Other songs

VexorResult LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAuditCmd::Execute(
    const commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit&, LiveOpsTotaliserEvent& event) {
  std::vector<config::BeatmapTemplate*> previous = event.GetPlayableBeatmaps();
  bool isEarly = event.Data().nextRefreshTime() > time->Timestamp();
  Require(!isEarly || event.CanRefreshSongs(), ErrorCodes::TotaliserEvent_RefreshSongsState, "There is no other song.");
  Ref<Transaction> transaction;
  if (isEarly && event.FreeToRefreshSongs()) {
    ftueFlags->SetFlag(event.Settings().ftueFirstSongRefreshFreeFlagUsed());
    TrackPurchase(event, AnalyticsNames::TotaliserRefreshSongs, 1, 0);
  } else if (isEarly) {
    int price = event.PayToRefreshAllSongsCost();
    Require(price >= 1 && currencies->HardCurrencyDefinition(), ErrorCodes::TotaliserEvent_RefreshSongsState,
            "Can not pay to refresh songs.");
    transaction = rewardSystem->CreateTransaction(RewardSource::TotaliserEventRefreshSongs);
    Require(Pay(price, ErrorCodes::TotaliserEvent_RefreshSongsState, "refresh", transaction.get()));
    transaction->Complete();
    transactions->MarkAllTransactionStepsSeen(*transaction);
    TrackPurchase(event, AnalyticsNames::TotaliserRefreshSongs, 1, price);
  }
  event.Cmd_RefreshAllSongs(isEarly);
  dispatcher->Dispatch(TotaliserEventRefreshBeatmapsEvent{
      &event.Template(), AuditHelpers::GetBalanceChanges(transaction.get()), previous, event.GetPlayableBeatmaps()});
  return VexorResult::CreateSuccess();
}

VexorResult LiveOpsTotaliserEvent_SwapBeatmap_VexorAuditCmd::Execute(
    const commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit& audit, LiveOpsTotaliserEvent& event) {
  config::BeatmapTemplate* song = audit.beatmap();

  Require(event.IsBeatmapActive(song), ErrorCodes::TotaliserEvent_PayToSwapSongState,
          "Beatmap is not playable, there is nothing to swap.");
  Require(event.CanSwapSong(), ErrorCodes::TotaliserEvent_PayToSwapSongState, "There is no other song.");
  int price = event.Template().singleSongSwapGemCost;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::Unknown);
  Require(Pay(price, ErrorCodes::TotaliserEvent_PayToSwapSongState, "refresh", transaction.get()));
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
  config::BeatmapTemplate* successor = event.Cmd_RefreshBeatmap(song, /*fromVideoAd=*/false);
  TrackPurchase(event, AnalyticsNames::TotaliserSongSwap, 1, price);
  dispatcher->Dispatch(TotaliserEventSongSwapEvent{
      song, successor, &event.Template(), AuditHelpers::GetBalanceChanges(transaction.get())});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
