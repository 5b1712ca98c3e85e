#include "game/startup/session/GameSessionLoggingUpdater.h"

#include "game/app/logging/GameLogging.h"
#include "game/config/AppConfig.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/VexorToRpcExecuter.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/vantor.commands/session.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

void GameSessionLoggingUpdater::OnInjected() {
  constexpr int kNoPlayerHub = -1;
  const net::EndPointConfig* endPoint = commsBootstrap->Services().EndPoint();
  const std::string endpointName = endPoint ? endPoint->name : AppConfig::BuildEndpointName();
  const int playerHubStatus =
      rpcExecuter->SyncResp ? static_cast<int>(rpcExecuter->SyncResp->playerHubStatus) : kNoPlayerHub;
  gameLogging->InjectPlayerDataToLogstash(
      userBasicInfo->Name(), userBasicInfo->Clide(), gameConfig->version, endpointName, playerHubStatus);
}

}  // namespace lumaro
