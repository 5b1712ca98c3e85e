#pragma once
#include "net/clients/RpcSocketHandler.h"

namespace lumaro::net {

// Like RpcClient, for a service that takes batches: the caller puts the requests in, and reads the answers himself.
// It is neither logged nor mocked. A batch that has failed as a whole still comes with its answer.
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
