#pragma once
#include "net/clients/RpcMessageHandler.h"

namespace lumaro::net {

// The client of a service that takes one request at a time. Whatever goes wrong comes back as a status: nothing is
// thrown, nothing is repeated, and the session goes on.
//   Ref<RpcClient> client = hub->Register("analyticsproxyservicev2", nullptr);
//   RpcResult<SendAnalyticEventResp> result = co_await client->SendAsync<SendAnalyticEventResp>(request);
class RpcClient final : public Object {
 public:
  RpcClient(Weak<RpcServices> hub, const std::string& serviceName, Ref<RpcMessageHandler> first);

  // An answer of another kind is Ok without a Response.
  template <class T>
  Task<RpcResult<T>> SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions = {}) {
    const RpcResult<rpc::BaseResponse> result = co_await handler->SendAsync(request, callOptions);
    co_return RpcResult<T>{result.Status, As<T>(result.Response), result.Error};
  }

 private:
  Ref<RpcMessageHandler> handler;
};

}  // namespace lumaro::net
