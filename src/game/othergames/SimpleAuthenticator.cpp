#include "game/othergames/SimpleAuthenticator.h"

#include "game/services/login/userservice/UserService.h"

namespace lumaro {

SimpleAuthenticator::SimpleAuthenticator(
    Weak<UserService> service, Ref<AuthProvider> only, std::string environmentAuthToken)
    : userService(std::move(service)),
      provider(std::move(only)),
      environmentAuthToken(std::move(environmentAuthToken)) {
  if (!userService) throw MissingArgumentError("Need user service to authenticate with");
  if (!provider) throw MissingArgumentError("Need at least one provider to authenticate with. probably VorlaProvider");
}

Task<net::AuthResult> SimpleAuthenticator::AuthenticateAsync(
    Ref<net::IAuthConfig>, Callback<Ref<net::AuthTicket>> applyAuth) {
  const auto command = New<AllInOneLoginCommand>();
  command->Credentials->environmentAuthToken = environmentAuthToken;
  co_await provider->LoadCredentials();
  provider->Populate(*command);
  co_await userService->ExecuteTask(command);
  provider->HandleResult(*command);
  applyAuth(command->Result.ticket);
  co_return command->Result;
}

Task<net::IAuthenticator::RefreshTicketResult> SimpleAuthenticator::RefreshTicketAsync() {
  return userService->RefreshTicket();
}

}  // namespace lumaro
