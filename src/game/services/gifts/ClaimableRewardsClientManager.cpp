#include "game/services/gifts/ClaimableRewardsClientManager.h"

#include "game/services/comms/VexorToRpcExecuter.h"
#include "model/config/game.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.commands/session.h"

namespace lumaro {

Task<> ClaimableRewardsClientManager::StartClaimingUnclaimedRewardsTask() {
  const bool isAnnounced = server->SyncResp && server->SyncResp->hasClaimableRewards;
  if (!isAnnounced && !ForceDebugTest) co_return;
  vexorClient->Request(New<vantor::commands::ClaimClaimableReward_VexorRpcReq>(gameConfig->Root()));
  co_await vexorClient->Answered();
}

}  // namespace lumaro
