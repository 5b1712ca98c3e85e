#pragma once
#include "net/hub/RpcServices.h"

namespace lumaro::ConnectivityProbe {

// Finds out whether the device is offline or only our server cannot be reached. It requests another address, which must
// answer with 200 or 204.
Task<net::ProbeResult> Run(std::string connectivityProbeUrl, TimeSpan timeout);

}  // namespace lumaro::ConnectivityProbe
