#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/platform/Commands.h"
#include "logic/transactions/NoticeSteps.h"
#include "model/config/gameplay.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class LeaderboardNaming;
class UserTransactions;

// Presents that the server keeps for the player, such as an excuse.
class IClaimableRewardsProvider {
 public:
  using Rewards = std::vector<Ptr<commands::ClaimableReward>>;
  virtual ~IClaimableRewardsProvider() = default;
  virtual void GetClaimableRewards(Callback<Rewards> callback) = 0;
};

struct PublicProfileAnswer {
  Ptr<MyProfileTO> Profile;  // none: nobody has this id
  Ptr<model::PlayerLeaderboardInfoTO> Leaderboard;
  std::string Error;  // empty: it went well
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
  Ptr<commands::ClaimableReward> Reward;  // none: there was nothing to give for it
  Ref<RewardGiftedTransactionStep> TransactionStep;
  logic::BalanceChanges BalanceChanges;
};

class ClaimableRewardCmds final : public Object {
 public:
  // Each present comes with a notice. `lastSeen`: how far its events have told of the balance.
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

// What another player shows to everybody. Nothing of the player's own changes.
class GetPublicProfile_VexorRpcCmd final
    : public RpcCommand<commands::GetPublicProfile_VexorRpcReq, commands::GetPublicProfile_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::GetPublicProfile_VexorRpcReq&) override { return {}; }
  void GenerateResponseOnServer(const commands::GetPublicProfile_VexorRpcReq& request,
                                ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::GetPublicProfile_VexorRpcReq& request,
                                    const commands::GetPublicProfile_VexorRpcResp& response) override;
  static Ptr<MyProfileTO> GetPublicizableProfile(const MyProfileTO& profile);  // a copy without what is private

 private:
  void AddLeaderboard(const std::string& clide, config::BeatmapVariantType type,
                      Ptr<commands::GetPublicProfile_VexorRpcResp> response, ResponseCallback callback);

  Inject<IGetPlayerProfileProvider> profiles;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
};

}  // namespace lumaro::logic
