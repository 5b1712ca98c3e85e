#include "net/othergames/RpcClientLegacy.h"

#include "net/hub/RpcServices.h"

namespace lumaro::net {

Task<RpcResult<BatchResponse>> RpcClientLegacy::SendAsync(Ptr<BatchRequest> request, CallOptions callOptions) {
  request->id = ++requestId;
  request->timestamp = hub->Now().UnixMilliseconds();
  request->clientVersion = hub->AppVersion;
  if (const AuthResult login = co_await hub->Authentication()->RefreshingAuthAsync(); login.IsSuccess())
    request->authenticationTicket = login.ticket->Ticket;
  co_return co_await socket->SendBatchAsync(request, callOptions);
}

}  // namespace lumaro::net
