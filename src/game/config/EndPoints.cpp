#include "game/config/EndPoints.h"

namespace lumaro {

const net::EndPointConfig* EndPoints::Get(std::string_view name) const {
  auto found = std::ranges::find(EnvironmentEndPoints, name, &net::EndPointConfig::name);
  return found == EnvironmentEndPoints.end() ? nullptr : &*found;
}

}  // namespace lumaro
