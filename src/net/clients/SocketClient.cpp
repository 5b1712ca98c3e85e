#include "net/clients/SocketClient.h"

#include "net/hub/RpcServices.h"

namespace lumaro::net {

static NetworkResponse Offline() {
  auto header = New<ServerClientMessageHeader>();
  header->status = GatewayStatus::GW_OFFLINE;
  return {header, {}};
}

Task<NetworkResponse> SocketClient::SendAsync(
    std::string service, Bytes payload, std::optional<DateTime> timeout, CancellationToken cancellationToken) {
  if (!co_await HasFreshTicket() || !hub || !hub->IsOnline()) co_return Offline();
  const NetworkResponse answer = co_await Call(
      {hub->HeaderHandler().CreateClientServerHeader(service), std::move(payload)}, timeout, cancellationToken);
  // With this one the caller may go on without the server: it is no reason to stop the game.
  if (hub && hub->IsOnline() && answer.header->status != GatewayStatus::GW_UNDER_MAINTENANCE_ALLOW_OFFLINE)
    hub->HeaderHandler().Gateway().Handle(*answer.header);
  co_return answer;
}

Task<bool> SocketClient::HasFreshTicket() {
  if (!hub->Authentication()) throw Error("Authentication is missing for request that requires authentication");
  const AuthResult result = co_await hub->Authentication()->RefreshingAuthAsync();
  if (result.code == AuthResult::Code::Failed) throw AuthenticationException();
  co_return result.code != AuthResult::Code::Offline;
}

Task<NetworkResponse> SocketClient::Call(
    NetworkRequest request, std::optional<DateTime> timeout, CancellationToken cancellationToken) {
  Completion<NetworkResponse> result;
  const Ref<NetworkCall> call = hub->Send(
      std::move(request),
      {.OnNetworkResponse = {this, [result](const NetworkResponse& answer) mutable { result.Set(answer); }},
       .OnCancelled = {this, [result](NetworkCallCancelledReason) mutable { result.Set(Offline()); }}},
      timeout);
  while (!result.Done()) {
    if (cancellationToken.IsCancelled()) {
      call->Cancel();
      throw OperationCancelled();
    }
    co_await NextFrame();
  }
  co_return co_await result;
}

}  // namespace lumaro::net
