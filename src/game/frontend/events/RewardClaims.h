#pragma once
#include "engine/EngineClasses.h"
#include "logic/Systems.h"
#include "model/config/rewards.h"

namespace lumaro {

namespace logic {
class Transaction;
}
class CurrencyCollector;
class GenericRewardProcess;
class PostTransitionPopups;
class RewardDetails;
class RewardGround;

// Claims what the player has reached in a season or an event, and presents it. Each task ends when all has been shown.
class RewardClaims final : public Object {
 public:
  struct Claimed {
    Ref<logic::Transaction> Transaction;  // null: there was nothing left to claim
    Ptr<config::BaseRewardTemplate> Reward;
    bool IsAsPromised = true;  // false: a dialog tells the player first
  };
  struct Claim {
    Ptr<config::BaseRewardTemplate> Promised;
    Func<Claimed> Run;  // looks first whether the reward is still there, because an earlier one may have given the same
    Ref<RectTransform> CurrencySource{};
  };
  Task<> ClaimOne(Claim claim);
  Task<> ClaimAll(std::vector<Claim> claims);

 private:
  Inject<CurrencyCollector> currencyCollector;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<PostTransitionPopups> popups;
  Inject<RewardGround> ground;
  Inject<RewardDetails> rewardDetails;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
