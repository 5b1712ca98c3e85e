#pragma once
#include "net/hub/IRpcService.h"
#include "net/transport/NetworkCall.h"

namespace lumaro::net {

// One request to a service, and its result: success, an error, or cancelled.
// An error ends the connection and the session, unless the command overrides HandleError.
class NetworkCommand : public Object {
 public:
  Callback<> OnSuccess, OnError, OnCancelled;
  Ptr<RpcError> Error;

  virtual int RpcTypeCode() const = 0;
  bool HasReceived() const { return CallIs(NetworkCallStatus::Received); }
  bool WasCancelled() const { return wasCancelled; }
  bool IsExecuting() const { return !HasReceived() && !wasCancelled; }
  virtual bool WasSuccess() const { return !wasCancelled && HasReceived() && !Error; }
  // Has no effect once the request was sent. Before that, it may also cancel all commands of the same batch.
  void Cancel();

  // For the service only.
  Weak<IRpcService> Service;
  Ref<NetworkCall> CallStatus;  // null until the transport has the request
  Task<> WaitForOutcome();
  void AnswerMocked();
  void ReceivedError(Ptr<RpcError> error);
  void ReceivedCancelled();
  void HandleComplete();

 protected:
  virtual void HandleMocked() {}  // called instead of sending when there is no server
  virtual void HandleError(const RpcError& error);
  virtual void HandleCancelled();
  bool CallIs(NetworkCallStatus status) const { return CallStatus && CallStatus->Status() == status; }

  bool wasCancelled = false;
};

}  // namespace lumaro::net
