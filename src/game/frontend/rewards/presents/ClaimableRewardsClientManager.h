#pragma once
#include "logic/Systems.h"

namespace lumaro {

class VexorToRpcExecuter;

// The makers may leave something on the server for a player, to make amends. The session's start fetches it; the home
// screen shows it.
class ClaimableRewardsClientManager final : public Object {
 public:
  static inline bool ForceDebugTest = false;  // asks even when the server has announced nothing

  Task<> StartClaimingUnclaimedRewardsTask();  // ends with the server's answer, whatever it is

 private:
  Inject<VexorToRpcExecuter> server;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
