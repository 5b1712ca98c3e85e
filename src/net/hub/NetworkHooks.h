#pragma once
#include <functional>

#include "net/transport/NetworkCall.h"

namespace lumaro::net {

// Measures how long something takes. It returns a task that ends with the one it is given.
class INetworkMetricsTimer {
 public:
  virtual ~INetworkMetricsTimer() = default;
  virtual Task<> Time(std::string label, Task<> operation) = 0;
};

// Stands between the clients and the transport. It may change a request, pass it on with `next`, or answer it itself.
class ISocketMessageHandler {
 public:
  using Next = std::function<Task<NetworkResponse>(NetworkRequest request)>;
  virtual ~ISocketMessageHandler() = default;
  virtual Task<NetworkResponse> SendAsync(NetworkRequest request, Next next) = 0;
};

}  // namespace lumaro::net
