#pragma once
#include "game/services/login/LoginHandlers.h"
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

class UserService;

// Logs the device in with all credentials that it has. Where the server wants something settled first, it asks the
// handlers and tries again, eleven times at most.
class Authenticator final : public Object, public net::IAuthenticator {
 public:
  // Either handler may be missing: then what it would settle makes the login fail.
  Authenticator(Weak<UserService> userService, Ref<ILoginMigrationHandler> migrationHandler,
                Ref<ILoginDeletionHandler> deletionHandler, std::string environmentAuthToken);

  Task<net::AuthResult> AuthenticateAsync(
      Ref<net::IAuthConfig> authConfig, Callback<Ref<net::AuthTicket>> applyAuth) override;
  Task<RefreshTicketResult> RefreshTicketAsync() override;

 private:
  Task<> LoadProviderTokens();
  Ref<AllInOneLoginCommand> NewAttempt(int attempt) const;

  // Each is true when the login is to be tried again.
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
  Ref<AuthConfig> config;        // of the login under way
  PermanentMigration migration;  // carried from one of its attempts to the next
};

}  // namespace lumaro
