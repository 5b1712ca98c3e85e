#pragma once
#include "core/tasks/Cancellation.h"
#include "net/transport/Frames.h"

namespace lumaro::net {

class RpcServices;

// Carries one payload to a service and brings the gateway's answer back, with a ticket that is fresh enough.
// Where there is no connection it answers GW_OFFLINE itself. Maintenance, upgrades and a login on another device are
// told to the hub's listener on the way, and the answer is still returned.
class SocketClient final : public Object {
 public:
  explicit SocketClient(Weak<RpcServices> hub) : hub(std::move(hub)) {}
  // Throws AuthenticationException, and OperationCancelled for the token.
  Task<NetworkResponse> SendAsync(std::string service, Bytes payload, std::optional<DateTime> timeout,
                                  CancellationToken cancellationToken);

 private:
  Task<bool> HasFreshTicket();
  Task<NetworkResponse> Call(NetworkRequest request, std::optional<DateTime> timeout,
                             CancellationToken cancellationToken);

  const Weak<RpcServices> hub;
};

}  // namespace lumaro::net
