#pragma once
#include "game/services/login/LoginHandlers.h"
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

class UserService;

// Logs the device in with all of its credentials. If the server requires a decision first, it asks one of the handlers
// and tries again, at most eleven times.
class Authenticator final : public Object, public net::IAuthenticator {
 public:
  // Both handlers may be null. Then a login that needs their decision fails.
  Authenticator(Weak<UserService> userService, Ref<ILoginMigrationHandler> migrationHandler,
                Ref<ILoginDeletionHandler> deletionHandler, std::string environmentAuthToken);

  Task<net::AuthResult> AuthenticateAsync(
      Ref<net::IAuthConfig> authConfig, Callback<Ref<net::AuthTicket>> applyAuth) override;
  Task<RefreshTicketResult> RefreshTicketAsync() override;

 private:
  Task<> LoadProviderTokens();
  Ref<AllInOneLoginCommand> NewAttempt(int attempt) const;

  // These return true if the login should be tried again.
  Task<bool> Settle(Ref<AllInOneLoginCommand> command);
  Task<bool> HandleAccountPendingDeletion(std::string clide);
  Task<bool> HandleSocialMigratedAway();
  Task<bool> HandleMigrationCooldown();
  Task<bool> HandleConflicts(List<LoginConflict> conflicts);
  bool MigrateTo(LoginBy loginBy, const List<LoginConflict>& conflicts);
  void SetMigration(PermanentMigration chosen);

  const Weak<UserService> userService;
  const Ref<ILoginMigrationHandler> migrationHandler;
  const Ref<ILoginDeletionHandler> deletionHandler;
  const std::string environmentAuthToken;
  Ref<AuthConfig> config;        // of the current login
  PermanentMigration migration;  // kept from one attempt to the next
};

}  // namespace lumaro
