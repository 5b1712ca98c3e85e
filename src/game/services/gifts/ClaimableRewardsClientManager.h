#pragma once
#include "logic/Systems.h"

namespace lumaro {

class VexorToRpcExecuter;

// Claims rewards that we have stored on the server for this player, for example as compensation. They are claimed when
// a session starts, and presented on the home screen.
class ClaimableRewardsClientManager final : public Object {
 public:
  static inline bool ForceDebugTest = false;  // asks the server even if it has not announced any rewards

  Task<> StartClaimingUnclaimedRewardsTask();  // ends when the server has answered

 private:
  Inject<VexorToRpcExecuter> server;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
