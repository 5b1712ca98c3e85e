#pragma once
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

class UserService;

// For tools without a player: makes one attempt with one provider, and ignores the login's own configuration.
class SimpleAuthenticator final : public Object, public net::IAuthenticator {
 public:
  SimpleAuthenticator(Weak<UserService> service, Ref<AuthProvider> only, std::string environmentAuthToken);
  Task<net::AuthResult> AuthenticateAsync(Ref<net::IAuthConfig>, Callback<Ref<net::AuthTicket>> applyAuth) override;
  Task<RefreshTicketResult> RefreshTicketAsync() override;

 private:
  const Weak<UserService> userService;
  const Ref<AuthProvider> provider;
  const std::string environmentAuthToken;
};

}  // namespace lumaro
