#pragma once
#include "net/hub/Login.h"

namespace lumaro {

// The gateways that a build can connect to: one for each backend environment.
struct EndPoints {
  std::vector<net::EndPointConfig> EnvironmentEndPoints;
  std::string DefaultEnvironment;
  const net::EndPointConfig* Get(std::string_view name) const;
  const net::EndPointConfig* Default() const { return Get(DefaultEnvironment); }
};

}  // namespace lumaro
