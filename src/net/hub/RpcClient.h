#pragma once
#include "net/hub/RpcMessageHandler.h"

namespace lumaro::net {

// The client of a service that takes one request at a time. Every failure is returned as a status. No failure throws,
// is retried, or ends the session.
//   Ref<RpcClient> client = hub->Register("analyticsproxyservicev2", nullptr);
//   RpcResult<SendAnalyticEventResp> result = co_await client->SendAsync<SendAnalyticEventResp>(request);
class RpcClient final : public Object {
 public:
  RpcClient(Weak<RpcServices> hub, const std::string& serviceName, Ref<RpcMessageHandler> first);

  // If the answer is a record of another type, the status is Ok and Response is null.
  template <class T>
  Task<RpcResult<T>> SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions = {}) {
    const RpcResult<rpc::BaseResponse> result = co_await handler->SendAsync(request, callOptions);
    co_return RpcResult<T>{result.Status, As<T>(result.Response), result.Error};
  }

 private:
  Ref<RpcMessageHandler> handler;
};

}  // namespace lumaro::net
