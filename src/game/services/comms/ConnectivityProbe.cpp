#include "game/services/comms/ConnectivityProbe.h"

#include "engine/app/WebRequest.h"

namespace lumaro::ConnectivityProbe {

Task<net::ProbeResult> Run(std::string connectivityProbeUrl, TimeSpan timeout) {
  using enum net::ProbeResult::ProbeStatus;
  const DateTime began = SystemClock::Read();
  const int seconds = std::max(1, static_cast<int>(timeout.TotalSeconds()));  // 0 would mean no time limit
  const Ref<WebRequest> answer = co_await WebRequest::Send(connectivityProbeUrl, {.timeoutSeconds = seconds});
  if (answer->result != RequestResult::Success || (answer->status != 200 && answer->status != 204))
    co_return net::ProbeResult{Offline};
  co_return net::ProbeResult{Online, static_cast<int>((SystemClock::Read() - began).WholeMilliseconds())};
}

}  // namespace lumaro::ConnectivityProbe
