#pragma once
#include "net/transport/Frames.h"

namespace lumaro::net {

class RpcServices;

// The client of one service behind the gateway. Register it with the hub before you use it.
class IRpcService {
 public:
  virtual ~IRpcService() = default;
  virtual std::string ServiceName() const = 0;      // the gateway uses it to find the service
  virtual const EnumInfo& RpcEnumType() const = 0;  // names the calls in the log

  RpcServices& Parent() const { return *parent; }
  bool HasParent() const { return bool(parent); }
  virtual void SetParent(RpcServices* hub);

  virtual void Update() {}  // called every frame after the first connect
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
