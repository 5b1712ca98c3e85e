#pragma once
#include "net/transport/Frames.h"

namespace lumaro::net {

class RpcServices;

// The client's end of one service behind the gateway. It is registered with the hub before it is given anything to do.
class IRpcService {
 public:
  virtual ~IRpcService() = default;
  virtual std::string ServiceName() const = 0;      // the gateway routes by it
  virtual const EnumInfo& RpcEnumType() const = 0;  // names its calls in the log

  RpcServices& Parent() const { return *parent; }
  bool HasParent() const { return bool(parent); }
  virtual void SetParent(RpcServices* hub);

  virtual void Update() {}  // every frame, from the first connect on
  virtual void Flush() {}
  virtual void OnPause() {}
  virtual void OnResume() {}
  virtual void CancelCalls() {}
  virtual void OnPushMessage(const NetworkResponse& message);
  virtual void ReceivedUnhandledError(const RpcError& error);  // ends the connection

 private:
  Weak<RpcServices> parent;
};

}  // namespace lumaro::net
