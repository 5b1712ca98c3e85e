#pragma once
#include "net/hub/GatewayHeaderHandler.h"

namespace lumaro::net {

class RpcServices;

// Writes the header of every message of a session, and handles the header of every answer.
class RpcServicesHeaderHandler final : public Object {
 public:
  RpcServicesHeaderHandler(RpcServices* hub, Weak<IMaintenanceListener> listener);

  Ptr<ClientServerMessageHeader> CreateClientServerHeader(const std::string& service) const;
  // Returns true if the payload may be read. An unexpected status ends the connection.
  bool ReceiveServerClientHeader(const ServerClientMessageHeader& header);
  GatewayHeaderHandler& Gateway() const { return *gatewayHeader; }

 private:
  const Weak<RpcServices> rpcServices;
  const Ref<GatewayHeaderHandler> gatewayHeader;
};

}  // namespace lumaro::net
