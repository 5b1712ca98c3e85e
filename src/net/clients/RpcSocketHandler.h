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
  Task<RpcResult<BatchResponse>> SendBatchAsync(Ptr<BatchRequest> request, CallOptions callOptions);

 private:
  template <class Answer> Task<RpcResult<Answer>> Exchange(Ptr<ProtoItem> request, CallOptions callOptions);
  Ptr<RpcError> GatewayError(const ServerClientMessageHeader& header, bool isBatch) const;

  const std::string serviceName;
  const Ref<SocketClient> socketClient;
};

}  // namespace lumaro::net
