#pragma once
#include "net/clients/RpcMessageHandler.h"
#include "net/clients/SocketClient.h"

namespace lumaro::net {

// The last station: turns the request into bytes, and whatever comes of them into a result.
class RpcSocketHandler final : public RpcMessageHandler {
 public:
  RpcSocketHandler(Weak<RpcServices> hub, std::string serviceName)
      : serviceName(std::move(serviceName)), socketClient(New<SocketClient>(std::move(hub))) {}
  Task<RpcResult<rpc::BaseResponse>> SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions) override;

 private:
  Task<RpcResult<rpc::BaseResponse>> Exchange(Bytes request, CallOptions callOptions);
  RpcResult<rpc::BaseResponse> ResultOf(const NetworkResponse& answer) const;

  const std::string serviceName;
  const Ref<SocketClient> socketClient;
};

}  // namespace lumaro::net
