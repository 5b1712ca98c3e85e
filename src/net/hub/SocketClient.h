#pragma once
#include "core/tasks/Cancellation.h"
#include "net/transport/Frames.h"

namespace lumaro::net {

class RpcServices;

struct SocketGatewayRequest {
  std::string Service;
  Bytes Payload;
  std::optional<DateTime> Timeout = {};  // not sent after this time
  bool Authenticate = true;              // false: the call neither waits for a ticket nor contains one
};

// Sends one payload to a service, with a valid ticket, and returns the gateway's answer. Without a connection it
// returns GW_OFFLINE itself. If the answer reports maintenance, an upgrade or a login on another device, the hub's
// listener is told too.
class SocketClient final : public Object {
 public:
  explicit SocketClient(Weak<RpcServices> hub) : hub(std::move(hub)) {}
  // Throws AuthenticationException, or OperationCancelled if the token is cancelled.
  Task<NetworkResponse> SendAsync(SocketGatewayRequest request, CancellationToken cancellationToken);

 private:
  Task<bool> HasFreshTicket(CancellationToken cancellationToken);
  Task<NetworkResponse> Call(NetworkRequest request, std::optional<DateTime> timeout,
                             CancellationToken cancellationToken);

  const Weak<RpcServices> hub;
};

}  // namespace lumaro::net
