#pragma once
#include "net/hub/IRpcService.h"
#include "net/transport/NetworkCall.h"

namespace lumaro::net {

// One request to a service, and how it has ended: with success, with an error, or cancelled.
// Unless a command says otherwise in HandleError, an error ends the connection and with it the session.
class NetworkCommand : public Object {
 public:
  Callback<> OnSuccess, OnError, OnCancelled;
  Ptr<RpcError> Error;

  virtual int RpcTypeCode() const = 0;
  bool HasReceived() const { return CallIs(NetworkCallStatus::Received); }
  bool WasCancelled() const { return wasCancelled; }
  bool IsExecuting() const { return !HasReceived() && !wasCancelled; }
  virtual bool WasSuccess() const { return !wasCancelled && HasReceived() && !Error; }
  // Too late once it has left. Before that, all commands that travel with it may be cancelled as well.
  void Cancel();

  // For its service.
  Weak<IRpcService> Service;
  Ref<NetworkCall> CallStatus;  // none until it is handed to the transport
  Task<> WaitForOutcome();
  void AnswerMocked();
  void ReceivedError(Ptr<RpcError> error);
  void ReceivedCancelled();
  void HandleComplete();

 protected:
  virtual void HandleMocked() {}  // what it does without a server, in place of being sent
  virtual void HandleError(const RpcError& error);
  virtual void HandleCancelled();
  bool CallIs(NetworkCallStatus status) const { return CallStatus && CallStatus->Status() == status; }

  bool wasCancelled = false;
};

}  // namespace lumaro::net
