#pragma once
#include "net/transport/EndPointConfig.h"

namespace lumaro::net {

// The login's credentials. Only the authenticator knows their content.
class IAuthConfig {
 public:
  virtual ~IAuthConfig() = default;
};

// The server to connect to, and the credentials.
struct Login {
  EndPointConfig EndPoint;
  Ref<IAuthConfig> AuthConfig{};
};

}  // namespace lumaro::net
