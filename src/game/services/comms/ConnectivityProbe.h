#pragma once
#include "net/hub/RpcServices.h"

namespace lumaro::ConnectivityProbe {

// Whether the device is offline, or only our server is out of reach: asks an address elsewhere that answers 200 or 204.
Task<net::ProbeResult> Run(std::string connectivityProbeUrl, TimeSpan timeout);

}  // namespace lumaro::ConnectivityProbe
