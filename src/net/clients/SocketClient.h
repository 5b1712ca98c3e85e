#pragma once
#include "core/tasks/Cancellation.h"
#include "net/transport/Frames.h"

namespace lumaro::net {

class RpcServices;

struct SocketGatewayRequest {
  std::string Service;
  Bytes Payload;
  std::optional<DateTime> Timeout = {};  // not sent after this
  bool Authenticate = true;              // false: it neither waits for a ticket nor carries one
};

// Carries one payload to a service and brings the gateway's answer back, with a ticket that is fresh enough.
// Where there is no connection it answers GW_OFFLINE itself. Maintenance, upgrades and a login on another device are
// told to the hub's listener on the way, and the answer is still returned.
class SocketClient final : public Object {
 public:
  explicit SocketClient(Weak<RpcServices> hub) : hub(std::move(hub)) {}
  // Throws AuthenticationException, and OperationCancelled for the token.
  Task<NetworkResponse> SendAsync(SocketGatewayRequest request, CancellationToken cancellationToken);

 private:
  Task<bool> HasFreshTicket();
  Task<NetworkResponse> Call(NetworkRequest request, std::optional<DateTime> timeout,
                             CancellationToken cancellationToken);

  const Weak<RpcServices> hub;
};

}  // namespace lumaro::net
