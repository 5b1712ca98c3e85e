#pragma once
#include "net/hub/RpcSocketHandler.h"

namespace lumaro::net {

// Like RpcClient, for a service that takes batches. The caller fills the batch and reads its answers.
// Calls are neither logged nor mocked. A failed batch is also returned with its answer.
class RpcClientLegacy final : public Object {
 public:
  RpcClientLegacy(Weak<RpcServices> hub, std::string serviceName)
      : hub(hub), socket(New<RpcSocketHandler>(hub, std::move(serviceName))) {}
  Task<RpcResult<BatchResponse>> SendAsync(Ptr<BatchRequest> request, CallOptions callOptions = {});

 private:
  const Weak<RpcServices> hub;
  const Ref<RpcSocketHandler> socket;
  int requestId = 0;
};

}  // namespace lumaro::net
