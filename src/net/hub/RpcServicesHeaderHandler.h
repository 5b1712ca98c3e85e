#pragma once
#include "net/hub/GatewayHeaderHandler.h"

namespace lumaro::net {

class RpcServices;

// Writes the header of every message that a session sends, and acts on the header of every answer.
class RpcServicesHeaderHandler final : public Object {
 public:
  RpcServicesHeaderHandler(RpcServices* hub, Weak<IMaintenanceListener> listener);

  Ptr<ClientServerMessageHeader> CreateClientServerHeader(const std::string& service) const;
  // True when the payload may be read. A status that nobody reckons with ends the connection.
  bool ReceiveServerClientHeader(const ServerClientMessageHeader& header);
  GatewayHeaderHandler& Gateway() const { return *gatewayHeader; }

 private:
  const Weak<RpcServices> rpcServices;
  const Ref<GatewayHeaderHandler> gatewayHeader;
};

}  // namespace lumaro::net
