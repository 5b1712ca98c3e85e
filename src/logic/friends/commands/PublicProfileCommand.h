#pragma once
#include "logic/platform/Commands.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class LeaderboardNaming;
class UserTransactions;

// Provides presents that the server stores for the player, such as a compensation.
class IClaimableRewardsProvider {
 public:
  using Rewards = std::vector<Ptr<commands::ClaimableReward>>;
  virtual ~IClaimableRewardsProvider() = default;
  virtual void GetClaimableRewards(Callback<Rewards> callback) = 0;
};

struct PublicProfileAnswer {
  Ptr<MyProfileTO> Profile;  // null if there is no player with this id
  Ptr<model::PlayerLeaderboardInfoTO> Leaderboard;
  std::string Error;  // empty on success
};
class IGetPlayerProfileProvider {
 public:
  virtual ~IGetPlayerProfileProvider() = default;
  virtual void GetProfile(const std::string& clide, Callback<PublicProfileAnswer> callback) = 0;
  virtual void GetLeaderboardPosition(const std::string& clide, const std::string& leaderboardName,
                                      Callback<PublicProfileAnswer> callback) = 0;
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

// Loads the public profile of another player. It changes nothing in the player's own profile.
class GetPublicProfile_VexorRpcCmd final
    : public RpcCommand<commands::GetPublicProfile_VexorRpcReq, commands::GetPublicProfile_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::GetPublicProfile_VexorRpcReq&) override { return {}; }
  void GenerateResponseOnServer(const commands::GetPublicProfile_VexorRpcReq& request,
                                ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::GetPublicProfile_VexorRpcReq& request,
                                    const commands::GetPublicProfile_VexorRpcResp& response) override;
  static Ptr<MyProfileTO> GetPublicizableProfile(const MyProfileTO& profile);  // returns a copy without private data

 private:
  void AddLeaderboard(const std::string& clide, config::BeatmapVariantType type,
                      Ptr<commands::GetPublicProfile_VexorRpcResp> response, ResponseCallback callback);

  Inject<IGetPlayerProfileProvider> profiles;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
};

}  // namespace lumaro::logic
