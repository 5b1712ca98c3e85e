#include "net/hub/NetworkCommand.h"

#include "net/hub/RpcServices.h"

namespace lumaro::net {

void NetworkCommand::Cancel() {
  if (wasCancelled) return;
  if (!CallStatus) ReceivedCancelled();
  else if (CallIs(NetworkCallStatus::Queued)) CallStatus->Cancel();
}

// After a service has dropped its calls, it tells commands that were sent already nothing more. So this also checks the
// call.
Task<> NetworkCommand::WaitForOutcome() {
  while (IsExecuting() && !CallIs(NetworkCallStatus::Cancelled)) co_await NextFrame();
}

void NetworkCommand::AnswerMocked() {
  CallStatus = NetworkCall::Mocked();
  HandleMocked();
}

void NetworkCommand::ReceivedError(Ptr<RpcError> error) {
  Error = error;
  if (Service) Service->Parent().Log.LogError(*this, error);
  HandleError(*error);
  if (OnError) OnError();
}

void NetworkCommand::HandleError(const RpcError& error) {
  if (!Service) throw core::Error(Concat("RPC ERROR: ", error.code, ": ", error.message));
  Service->ReceivedUnhandledError(error);
}

void NetworkCommand::ReceivedCancelled() {
  wasCancelled = true;
  HandleCancelled();
}

void NetworkCommand::HandleCancelled() {
  if (OnCancelled) OnCancelled();
}

void NetworkCommand::HandleComplete() {
  if (WasSuccess() && OnSuccess) OnSuccess();
}

}  // namespace lumaro::net
