#pragma once
#include "net/transport/EndPointConfig.h"

namespace lumaro::net {

// The credentials to log in with. Only the authenticator knows what is in them.
class IAuthConfig {
 public:
  virtual ~IAuthConfig() = default;
};

// Where to connect, and as whom.
struct Login {
  EndPointConfig EndPoint;
  Ref<IAuthConfig> AuthConfig{};
};

}  // namespace lumaro::net
