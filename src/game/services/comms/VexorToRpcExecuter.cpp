#include "game/services/comms/VexorToRpcExecuter.h"

#include "game/config/Config.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "logic/platform/ErrorCodes.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "net/batching/RpcCmdPassThrough.h"

namespace lumaro {

namespace commands = vantor::commands;
using net::FlushMode;
using net::RpcCmdPassThrough;

void VexorToRpcExecuter::OnLocalExecutionFailure(const logic::VexorResult& result) {
  std::string message = result.ErrorMessage;
  if (message.empty()) message = logic::ErrorCodeToNameExtractor::FindNameFromCode(result.Error);
  throw Error(Concat("Local Vexor execution failure. code: ", result.Error, " message: ", message));
}

void VexorToRpcExecuter::ExecuteStartSessionCommand(
    Ptr<logic::StartSessionRequest> request, Callback<Ptr<DrovikItem>> profileCallback) {
  using Sync = RpcCmdPassThrough<commands::SyncReq, commands::SyncResp>;
  auto syncReq = New<commands::SyncReq>();
  syncReq->startRequest = Cast<commands::StartVexorSessionRequest>(request);
  Config::Handles().PopulateVersionsToSyncReq(*syncReq);
  const Sync::ResponseCallback onSynced(this, [this, profileCallback](const Ptr<commands::SyncResp>& response) {
    SyncResp = response;
    // Called first, because the rules use the databases that exist when the profile is loaded.
    Config::Handles().SetFromSyncResp(response.get());
    profileCallback(response ? response->profile : nullptr);
  });
  gameService->Execute(New<Sync>(syncReq, commands::RpcType::Sync, FlushMode::Immediate, onSynced));
}

void VexorToRpcExecuter::ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) {
  using Audit = RpcCmdPassThrough<ExecuteVexorAuditReq, vexor::rpcs::ExecuteVexorAuditResp>;
  gameService->Queue(New<Audit>(audit, commands::RpcType::ExecuteAudit, FlushMode::Batched));
  Executed.Dispatch();
}

void VexorToRpcExecuter::ExecuteRpcCommand(
    Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) {
  using Rpc = RpcCmdPassThrough<ExecuteVexorRpcReq, ExecuteVexorRpcResp>;
  gameService->Execute(New<Rpc>(request, commands::RpcType::ExecuteRpc, FlushMode::Immediate, resultCallback));
  Executed.Dispatch();
}

}  // namespace lumaro
