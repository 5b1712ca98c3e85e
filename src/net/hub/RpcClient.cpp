#include "net/hub/RpcClient.h"

#include "data/ProtoOutput.h"
#include "net/hub/RpcServices.h"
#include "net/hub/RpcSocketHandler.h"

namespace lumaro::net {

namespace {

using Result = RpcResult<rpc::BaseResponse>;

class RpcLogHandler final : public RpcMessageHandler {
 public:
  RpcLogHandler(Weak<RpcServices> hub, Ref<RpcMessageHandler> next)
      : RpcMessageHandler(std::move(next)), hub(std::move(hub)) {}

  Task<Result> SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions) override {
    if (!hub) co_return Result{RpcStatus::Offline};
    const Ref<RpcCommandLog> entry = hub->Log.LogRequest(std::string(request->Type().ShortName()), request);
    const bool calcSize = hub->Log.CalcSize;
    if (calcSize) entry->requestSize = ToBytes(*request).size();
    const Result result = co_await RpcMessageHandler::SendAsync(request, callOptions);
    if (calcSize && result.Response) entry->responseSize = ToBytes(*result.Response).size();
    entry->error = result.Error;
    entry->responseBody = result.Response;
    if (hub) hub->Log.LogResponse(*entry);
    co_return result;
  }

 private:
  const Weak<RpcServices> hub;
};

class MockModeHandler final : public RpcMessageHandler {
 public:
  MockModeHandler(Weak<RpcServices> hub, Ref<RpcMessageHandler> next)
      : RpcMessageHandler(std::move(next)), hub(std::move(hub)) {}

  Task<Result> SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions) override {
    if (hub->IsMocked()) co_return Result{RpcStatus::Mock};
    co_return co_await RpcMessageHandler::SendAsync(request, callOptions);
  }

 private:
  const Weak<RpcServices> hub;
};

}  // namespace

RpcClient::RpcClient(Weak<RpcServices> hub, const std::string& serviceName, Ref<RpcMessageHandler> first)
    : handler(New<RpcLogHandler>(hub, New<MockModeHandler>(hub, New<RpcSocketHandler>(hub, serviceName)))) {
  if (!first) return;
  first->SetDelegate(handler);
  handler = first;
}

}  // namespace lumaro::net
