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
  // Gives the presents in a transaction of their own. Each has a notice.
  void Cmd_RewardRewards(const List<commands::ClaimableReward>& rewards);

 private:
  // `lastSeen` is the balance that the previous events have reported.
  void RewardOne(commands::ClaimableReward& reward, Transaction& transaction, Ref<CurrencyTransactionStep>& lastSeen);

  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserTransactions> transactions;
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
};

}  // namespace lumaro::logic
