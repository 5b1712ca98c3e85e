#include "game/startup/session/VexorToRpcExecuter.h"

#include "core/objects/NotWritten.h"

namespace lumaro {

void VexorToRpcExecuter::OnLocalExecutionFailure(const logic::VexorResult& result) {
  throw Error(Concat("Local Vexor execution failure. code: ", result.Error, " message: ", result.ErrorMessage));
}

void VexorToRpcExecuter::ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest>, Callback<Ptr<DrovikItem>>) {
  NotWritten("VexorToRpcExecuter::ExecuteStartSessionCommand");
}

void VexorToRpcExecuter::ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq>) {
  if (!services->IsMocked()) NotWritten("VexorToRpcExecuter::ExecuteAuditCommand");
}

void VexorToRpcExecuter::ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq>, Callback<Ptr<ExecuteVexorRpcResp>>) {
  NotWritten("VexorToRpcExecuter::ExecuteRpcCommand");
}

}  // namespace lumaro
