#pragma once
#include <functional>

#include "net/transport/NetworkCall.h"

namespace lumaro::net {

// Measures the duration of a task. Returns a task that ends together with it.
class INetworkMetricsTimer {
 public:
  virtual ~INetworkMetricsTimer() = default;
  virtual Task<> Time(std::string label, Task<> operation) = 0;
};

// Processes each request between the clients and the transport. It may change the request, pass it on with `next`, or
// answer it itself.
class ISocketMessageHandler {
 public:
  using Next = std::function<Task<NetworkResponse>(NetworkRequest request)>;
  virtual ~ISocketMessageHandler() = default;
  virtual Task<NetworkResponse> SendAsync(NetworkRequest request, Next next) = 0;
};

}  // namespace lumaro::net
