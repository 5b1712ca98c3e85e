#include "game/services/comms/VexorToRpcExecuter.h"

#include "game/config/Config.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/ui/input/InteractionLock.h"
#include "logic/platform/ErrorCodes.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "net/batching/RpcCmdPassThrough.h"
#include "net/hub/RpcServices.h"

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
  Completion<> answer;
  const auto onAnswer = [answer, resultCallback](const Ptr<ExecuteVexorRpcResp>& response) mutable {
    answer.Set();
    resultCallback(response);
  };
  gameService->Execute(New<Rpc>(request, commands::RpcType::ExecuteRpc, FlushMode::Immediate,
                                Callback<Ptr<ExecuteVexorRpcResp>>(this, onAnswer)));
  Executed.Dispatch();
  StartAsync(LetPlayerWaitFor(answer));
}

// If the server refuses the request, there is no answer. The session ends then, and this task with it.
Task<> VexorToRpcExecuter::LetPlayerWaitFor(Completion<> answer) {
  const InteractionLock lock(*eventBus, "VexorToRpcExecuter");
  if (!co_await comms->Services().AnsweredInTime(answer)) comms->RestartForDisconnection();
}

}  // namespace lumaro
