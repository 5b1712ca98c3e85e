#pragma once
#include "core/tasks/Cancellation.h"
#include "net/NetworkRecords.h"

namespace lumaro::net {

class RpcServices;

enum class RpcStatus {
  Ok,
  Offline,    // no answer arrived
  Cancelled,  // by the caller's token
  Error,
  Mock,        // there is no server, so nothing was sent
  ServerBusy,  // the caller may try again later
};

namespace RpcErrors {
inline constexpr const char* TooManyRequests = "TOO_MANY_REQUESTS";  // the name of an error
}

template <class TResp>
struct RpcResult {
  RpcStatus Status = RpcStatus::Ok;
  Ptr<TResp> Response{};
  Ptr<RpcError> Error{};
};

struct CallOptions {
  CancellationToken cancellationToken{};
  std::optional<DateTime> deadline{};  // not sent after this time
};

// One step on a request's way to the socket. It does its work and calls the base class, which passes the request on.
class RpcMessageHandler : public Object {
 public:
  explicit RpcMessageHandler(Ref<RpcMessageHandler> next = {}) : handler(std::move(next)) {}
  void SetDelegate(Ref<RpcMessageHandler> delegateHandler) { handler = std::move(delegateHandler); }
  virtual Task<RpcResult<rpc::BaseResponse>> SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions) {
    return handler->SendAsync(std::move(request), std::move(callOptions));
  }

 private:
  Ref<RpcMessageHandler> handler;
};

}  // namespace lumaro::net
