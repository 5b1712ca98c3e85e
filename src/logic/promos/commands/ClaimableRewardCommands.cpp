#include "logic/promos/commands/ClaimableRewardCommands.h"

#include "data/ProtoInput.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

void ClaimClaimableReward_VexorRpcCmd::GenerateResponseOnServer(
    const commands::ClaimClaimableReward_VexorRpcReq& request, ResponseCallback callback) {
  claimableRewards->GetClaimableRewards(
      {this, [&root = request.Root(), callback](const IClaimableRewardsProvider::Rewards& rewards) {
         auto response = New<commands::ClaimClaimableReward_VexorRpcResp>(root);
         for (const Ptr<commands::ClaimableReward>& reward : rewards) response->rewards.Add(reward);
         callback(VexorResponseResult::CreateResponse(response));
       }});
}

VexorResult ClaimClaimableReward_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::ClaimClaimableReward_VexorRpcReq&, const commands::ClaimClaimableReward_VexorRpcResp& response) {
  if (!response.rewards.empty()) presents->Cmd_RewardRewards(response.rewards);
  return VexorResult::CreateSuccess();
}

void ClaimableRewardCmds::Cmd_RewardRewards(const List<commands::ClaimableReward>& rewards) {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::ClaimableReward);
  Ref<CurrencyTransactionStep> lastSeen;
  for (commands::ClaimableReward& reward : rewards) RewardOne(reward, *transaction, lastSeen);
  transaction->Complete();
  if (!transaction->HasTransactionSteps()) transactions->TransactionHasBeenSeen(transaction);
}

void ClaimableRewardCmds::RewardOne(commands::ClaimableReward& reward, Transaction& transaction,
                                    Ref<CurrencyTransactionStep>& lastSeen) {
  auto addStep = [&] {
    auto notice = New<model::RewardGiftedTransactionStepTO>(reward.Root());
    notice->reward = DeepCopy(reward);
    auto step = New<RewardGiftedTransactionStep>(notice);
    transaction.AddStep(step);
    return step;
  };
  // The present is only a message.
  if (reward.rewards.empty()) events->Dispatch(ClaimableRewardClaimedEvent{reward.id, &reward, addStep(), {}});
  for (config::BaseRewardTemplate& each : reward.rewards) {
    const Ptr<config::BaseRewardTemplate> given = rewardSystem->FindRewardToGive(each);
    if (!given) {
      Logger::WarnCh("Rewarding", "Trying to give reward, but have no content to give. Reward:", each.Type().name);
      events->Dispatch(ClaimableRewardClaimedEvent{reward.id, {}, {}, {}});
      continue;
    }
    auto step = addStep();
    rewardSystem->AddRewardFromTemplate(
        given.get(), &transaction, step.get(), {.allowNegativeCurrencyRewards = true, .capCurrenciesAtZero = true});
    auto since = AuditHelpers::GetBalanceChangesSince(transaction, lastSeen.get());
    events->Dispatch(ClaimableRewardClaimedEvent{reward.id, &reward, step, since.BalanceChanges});
    lastSeen = since.LastSeenStep;
  }
}

}  // namespace lumaro::logic
