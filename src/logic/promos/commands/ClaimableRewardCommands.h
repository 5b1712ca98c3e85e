#pragma once
#include "logic/platform/Commands.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class UserTransactions;

// Provides presents that the server stores for the player, such as a compensation.
class IClaimableRewardsProvider {
 public:
  using Rewards = std::vector<Ptr<commands::ClaimableReward>>;
  virtual ~IClaimableRewardsProvider() = default;
  virtual void GetClaimableRewards(Callback<Rewards> callback) = 0;
};

struct ClaimableRewardClaimedEvent {
  std::string Id;
  Ptr<commands::ClaimableReward> Reward;  // null if there was nothing to give
  Ref<RewardGiftedTransactionStep> TransactionStep;
  logic::BalanceChanges BalanceChanges;
};

class ClaimableRewardCmds final : public Object {
 public:
  // Each present has a notice. `lastSeen` is the balance that the previous events have reported.
  void Cmd_RewardRewards(commands::ClaimableReward& reward, Transaction& transaction,
                         Ref<CurrencyTransactionStep>& lastSeen);

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
};

class ClaimClaimableReward_VexorRpcCmd final
    : public RpcCommand<commands::ClaimClaimableReward_VexorRpcReq, commands::ClaimClaimableReward_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::ClaimClaimableReward_VexorRpcReq&) override { return {}; }
  void GenerateResponseOnServer(const commands::ClaimClaimableReward_VexorRpcReq& request,
                                ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::ClaimClaimableReward_VexorRpcReq& request,
                                    const commands::ClaimClaimableReward_VexorRpcResp& response) override;

 private:
  Inject<ClaimableRewardCmds> presents;
  Inject<IClaimableRewardsProvider> claimableRewards;
  Inject<IRewardSystem> rewardSystem;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
