#pragma once
#include "net/hub/RpcMessageHandler.h"
#include "net/hub/SocketClient.h"

namespace lumaro::net {

// The last step: encodes the request, sends it, and turns the answer or the failure into a result.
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
