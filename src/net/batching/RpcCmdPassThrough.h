#pragma once
#include "core/random/QVRandom.h"
#include "model/vantor.commands/session.h"
#include "net/batching/RpcCommand.h"

namespace lumaro::net {

// Sends a request that is complete already. Use it for calls that need no class of their own.
//   service->Execute(New<RpcCmdPassThrough<Nudge_Req, Nudge_Resp>>(request, RpcType::Nudge, FlushMode::NextFrame));
template <class TReqType, class TRespType>
class RpcCmdPassThrough final : public AbstractRpcCommand<TReqType, TRespType> {
 public:
  using ResponseCallback = Callback<Ptr<TRespType>>;
  using MockCallback = Callback<const TReqType&, TRespType&>;

  // Without a server, `populateMocked` fills an empty response. It is required if there is an `onResponse`.
  template <class RpcType>
  RpcCmdPassThrough(Ptr<TReqType> request, RpcType type, FlushMode mode, ResponseCallback onResponse = {},
                    MockCallback populateMocked = {})
      : req(std::move(request)),
        rpcTypeCode(static_cast<int>(type)),
        flushMode(mode),
        responseCallback(std::move(onResponse)),
        populateMockedCallback(std::move(populateMocked)) {}

  Ptr<TRespType> Resp;                        // null until the response has arrived
  Weak<ICoroutineRunner> MockDelayCoroutine;  // if set, a mocked response comes after a short delay, like a real one

  int RpcTypeCode() const override { return rpcTypeCode; }
  FlushMode GetFlushMode() const override { return flushMode; }
  Ptr<ProtoItem> GetRequestBody() override { return req; }

 private:
  void PopulateRequest(TReqType&) override {}

  void HandleResponse(Ptr<TRespType> response) override {
    Resp = response;
    populateMockedCallback = {};
    if (ResponseCallback once = std::exchange(responseCallback, {})) once(response);
  }

  void HandleMocked() override {
    if (!populateMockedCallback && responseCallback) detail::ThrowNotMocked(*this, "HandleMocked");
    if (!populateMockedCallback) return;
    auto response = New<TRespType>();
    populateMockedCallback(*req, *response);
    if (MockDelayCoroutine) MockDelayCoroutine->StartCoroutine(HandleLater(response));
    else HandleResponse(response);
  }

  Task<> HandleLater(Ptr<TRespType> response) {
    co_await Wait(QVRandom::Shared().Range(10, 500) / 1000.f);
    HandleResponse(response);
  }

  const Ptr<TReqType> req;
  const int rpcTypeCode;
  const FlushMode flushMode;
  ResponseCallback responseCallback;
  MockCallback populateMockedCallback;
};

}  // namespace lumaro::net
