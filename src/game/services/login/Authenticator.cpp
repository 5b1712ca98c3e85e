#include "game/services/login/Authenticator.h"

#include "game/services/login/userservice/UserService.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

using net::AuthResult;
using net::NameOf;

static constexpr int kMaxAuthenticationAttempts = 11;

Authenticator::Authenticator(Weak<UserService> userService, Ref<ILoginMigrationHandler> migrationHandler,
                             Ref<ILoginDeletionHandler> deletionHandler, std::string environmentAuthToken)
    : userService(std::move(userService)),
      migrationHandler(std::move(migrationHandler)),
      deletionHandler(std::move(deletionHandler)),
      environmentAuthToken(std::move(environmentAuthToken)) {}

Task<AuthResult> Authenticator::AuthenticateAsync(
    Ref<net::IAuthConfig> authConfig, Callback<Ref<net::AuthTicket>> applyAuth) {
  if (!authConfig) throw Error("login manager should have setup the auth config during pick logins process");
  config = Cast<AuthConfig>(authConfig);
  migration = {};
  for (int attempt = 1; attempt <= kMaxAuthenticationAttempts; ++attempt) {
    co_await LoadProviderTokens();
    const Ref<AllInOneLoginCommand> command = NewAttempt(attempt);
    co_await userService->ExecuteTask(command);
    if (command->WasCancelled()) co_return AuthResult{AuthResult::Code::Offline};
    for (const Ref<AuthProvider>& provider : config->Providers) provider->HandleResult(*command);
    applyAuth(command->Result.ticket);  // the handlers' requests to the server need the ticket
    if (co_await Settle(command)) continue;

    if (!command->ResponseConflicts.empty()) {
      Logger::WarnCh(kLoginChannel, "Login conflicts where not resolved");
      applyAuth(nullptr);
      break;
    }
    if (command->Result.IsSuccess() && migration.IsMigrationPending())
      migrationHandler->HandleMigrationComplete(migration);
    co_return command->Result;
  }
  co_return AuthResult{AuthResult::Code::Failed};
}

Task<net::IAuthenticator::RefreshTicketResult> Authenticator::RefreshTicketAsync() {
  return userService->RefreshTicket();
}

// All providers at the same time, because each may have to ask its own service.
Task<> Authenticator::LoadProviderTokens() {
  if (config->Providers.empty()) throw Error("login manager should have configured provider tokens");
  std::vector<TaskHandle> loads;
  for (const Ref<AuthProvider>& provider : config->Providers)
    loads.push_back(userService->Parent().StartCoroutine(provider->LoadCredentials()));
  for (const TaskHandle& load : loads) co_await load;
}

Ref<AllInOneLoginCommand> Authenticator::NewAttempt(int attempt) const {
  auto command = New<AllInOneLoginCommand>();
  auto& request = *command->Credentials;
  request.loginBy = config->LoginBy;
  request.environmentAuthToken = environmentAuthToken;
  request.revokePendingDeletions = deletionHandler && deletionHandler->revokeDeletion();
  for (const Ref<AuthProvider>& provider : config->Providers) provider->Populate(*command);
  if (migration.IsMigrationPending()) {
    request.loginBy = migration.migrateTo;
    request.migrateLogins = rpc::userservice::MigrationType::Permanent;
  }
  Logger::InfoCh(kLoginChannel, "Authenticator.Login LoginBy=", NameOf(request.loginBy),
                 migration.IsMigrationPending() ? "migration=" + NameOf(request.migrateLogins) : "no migration",
                 "attempt=", attempt);
  return command;
}

// ---- Problems that must be solved before the next attempt

Task<bool> Authenticator::Settle(Ref<AllInOneLoginCommand> command) {
  const ReqRepStatus status = command->Status;
  if (status == ReqRepStatus::INVALID_TOKEN) co_return true;  // the provider has been told and will fetch a new one
  if (status == ReqRepStatus::PENDING_ACCOUNT_DELETION) co_return co_await HandleAccountPendingDeletion(command->Clide);
  if (!migrationHandler) co_return false;
  if (status == ReqRepStatus::LOOKUP_DETACHED) co_return co_await HandleSocialMigratedAway();
  if (status == ReqRepStatus::ACCOUNT_MIGRATION_COOLDOWN) co_return co_await HandleMigrationCooldown();
  co_return !command->ResponseConflicts.empty() && co_await HandleConflicts(command->ResponseConflicts);
}

Task<bool> Authenticator::HandleAccountPendingDeletion(std::string clide) {
  if (deletionHandler && co_await deletionHandler->HandlePendingDeletion(clide))
    config->SignOut([](AuthProvider&) { return true; });
  co_return true;
}

Task<bool> Authenticator::HandleSocialMigratedAway() {
  if (!co_await migrationHandler->MigratedAwayShouldStartNewAccount()) co_return false;
  config->SignOut(&AuthProvider::IsCrossDevice);
  co_return true;
}

Task<bool> Authenticator::HandleMigrationCooldown() {
  const PermanentMigration refused = migration;
  SetMigration({});
  config->SignOut([](AuthProvider& provider) { return provider.IsCrossDevice() && provider.UsedLastLogin; });
  co_await migrationHandler->NotifyMigrationOnCooldown(refused);
  co_return true;
}

Task<bool> Authenticator::HandleConflicts(List<LoginConflict> conflicts) {
  for (const LoginConflict& conflict : conflicts) {
    const AuthProvider* provider = config->GetProvider(conflict.type);
    if (!provider)
      Logger::ErrorCh(kLoginChannel, LoginErrorCodes::AuthProviderNotPresentForConflict,
                      "Couldn't find auth provider for", NameOf(conflict.type), "when server sent us conflict");
    else if (provider->GetCurrentLoginId().empty())
      Logger::ErrorCh(kLoginChannel, LoginErrorCodes::AuthNotLoggedInForConflict, "Auth provider for",
                      NameOf(conflict.type), "not logged in for conflict");
  }
  const std::optional<ResolveConflict> choice = co_await migrationHandler->PromptLoginConflicts(conflicts);
  if (!choice) co_return false;
  if (!choice->SignOutOf.empty())
    config->SignOut([&](AuthProvider& provider) {
      return std::ranges::count(choice->SignOutOf, provider.GetLoginBy()) > 0;
    });
  else if (choice->SignOutOfCloudLogins) config->SignOut(&AuthProvider::IsCrossDevice);
  else co_return MigrateTo(choice->LoginBy, conflicts);
  co_return true;
}

bool Authenticator::MigrateTo(LoginBy loginBy, const List<LoginConflict>& conflicts) {
  const LoginConflict *kept = nullptr, *other = nullptr;
  for (const LoginConflict& conflict : conflicts)
    if (auto& first = conflict.type == loginBy ? kept : other; !first) first = &conflict;
  const AuthProvider* provider = config->GetProvider(loginBy);
  if (!kept || !provider || provider->GetCurrentLoginId().empty()) {
    Logger::ErrorCh(kLoginChannel, LoginErrorCodes::AuthProviderNotPresentForConflict,
                    "Failed to find login for conflict", NameOf(loginBy));
    return false;
  }
  SetMigration({loginBy, provider->GetCurrentLoginId(), kept->clide, other ? other->clide : ""});
  return true;
}

void Authenticator::SetMigration(PermanentMigration chosen) {
  migration = std::move(chosen);
  Logger::InfoCh(net::LOG_CH, migration.ToString());
}

}  // namespace lumaro
