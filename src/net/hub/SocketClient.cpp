#include "net/hub/SocketClient.h"

#include "net/hub/RpcServices.h"
#include "net/transport/QVNetwork.h"

namespace lumaro::net {

// `sent` is the header of a call that the transport has cancelled.
static NetworkResponse Offline(const ClientServerMessageHeader* sent = nullptr) {
  auto header = New<ServerClientMessageHeader>();
  if (sent) {
    header->service = sent->service;
    header->tokenid = sent->tokenid;
  }
  header->status = GatewayStatus::GW_OFFLINE;
  return {header, {}};
}

Task<NetworkResponse> SocketClient::SendAsync(SocketGatewayRequest request, CancellationToken cancellationToken) {
  if (request.Authenticate && !co_await HasFreshTicket(cancellationToken)) co_return Offline();
  if (!hub || !hub->Network().Active()) co_return Offline();

  const NetworkRequest message{
      hub->HeaderHandler().CreateClientServerHeader(request.Service), std::move(request.Payload)};
  if (!request.Authenticate) {
    message.header->authentication.clear();
    message.header->clide.clear();
  }
  const ISocketMessageHandler::Next send = [&](NetworkRequest sent) {
    return Call(std::move(sent), request.Timeout, cancellationToken);
  };
  const Ref<ISocketMessageHandler> custom = hub->CustomSocketHandler;
  const NetworkResponse answer = co_await (custom ? custom->SendAsync(message, send) : send(message));
  // GW_UNDER_MAINTENANCE_ALLOW_OFFLINE does not stop the game, because the caller can continue without the server.
  if (hub && hub->Network().Active() && answer.header->status != GatewayStatus::GW_UNDER_MAINTENANCE_ALLOW_OFFLINE)
    hub->HeaderHandler().Gateway().Handle(*answer.header, /*timeToFlushForOtherDevice=*/{});
  co_return answer;
}

Task<bool> SocketClient::HasFreshTicket(CancellationToken cancellationToken) {
  if (!hub->Authentication()) throw Error("Authentication is missing for request that requires authentication");
  const AuthResult result = co_await hub->Authentication()->RefreshingAuthAsync(std::move(cancellationToken));
  if (result.code == AuthResult::Code::Failed) throw AuthenticationException();
  co_return result.code != AuthResult::Code::Offline;
}

Task<NetworkResponse> SocketClient::Call(
    NetworkRequest request, std::optional<DateTime> timeout, CancellationToken cancellationToken) {
  if (!hub) co_return Offline();
  Completion<NetworkResponse> result;
  const Ptr<ClientServerMessageHeader> sent = request.header;
  const Ref<NetworkCall> call = hub->Send(
      std::move(request),
      {.OnNetworkResponse = {this, [result](const NetworkResponse& answer) mutable { result.Set(answer); }},
       .OnCancelled = {this, [result, sent](NetworkCallCancelledReason) mutable { result.Set(Offline(sent.get())); }}},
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
