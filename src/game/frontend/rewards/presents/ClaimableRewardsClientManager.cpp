#include "game/frontend/rewards/presents/ClaimableRewardsClientManager.h"

#include "game/services/comms/VexorToRpcExecuter.h"
#include "model/vantor.commands.h"

namespace lumaro {

Task<> ClaimableRewardsClientManager::StartClaimingUnclaimedRewardsTask() {
  if (!server->SyncResp || !server->SyncResp->hasClaimableRewards) co_return;
  vexorClient->Request(New<logic::commands::ClaimClaimableReward_VexorRpcReq>(server->SyncResp->Root()));
  while (vexorClient->WaitingForRpcResult()) co_await NextFrame();
}

}  // namespace lumaro
