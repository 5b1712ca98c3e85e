#pragma once
#include "net/hub/RpcServices.h"

namespace lumaro::net {

// Accepts every login without a server, for tests.
class FixedAuthenticator final : public Object, public IAuthenticator {
 public:
  explicit FixedAuthenticator(std::string clide) { ticket->Clide = ticket->Ticket = std::move(clide); }
  Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig>, Callback<Ref<AuthTicket>>) override {
    co_return AuthResult{AuthResult::Code::Ok, ticket};
  }
  Task<RefreshTicketResult> RefreshTicketAsync() override {
    ++refreshes;
    co_await NextFrame();
    co_return refreshed;
  }

  const Ref<AuthTicket> ticket = New<AuthTicket>();
  RefreshTicketResult refreshed;
  int refreshes = 0;
};

// Returns a hub that is online without a server. Services can be registered on it.
inline Ref<RpcServices> MockedHub(std::string clide = "me") {
  auto hub = New<RpcServices>("test", nullptr);
  hub->SetAuthenticator(New<FixedAuthenticator>(std::move(clide)));
  hub->StartCoroutine(hub->Connect({EndPointConfig::Mock()}));
  return hub;
}

}  // namespace lumaro::net
