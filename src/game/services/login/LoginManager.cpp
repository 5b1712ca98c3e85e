#include "game/services/login/LoginManager.h"

#include "game/config/LoginPrefs.h"
#include "game/services/login/Authenticator.h"
#include "game/services/login/userservice/AccountCommands.h"
#include "game/services/login/userservice/UserService.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

LoginManager::LoginManager(
    Ref<lumaro::UserService> service, Ref<ILoginMigrationHandler> migrationHandler,
    Ref<ILoginDeletionHandler> deletionHandler, Callback<> restart, std::string environmentAuthToken)
    : userService(std::move(service)), restart(std::move(restart)) {
  if (!deletionHandler) deletionHandler = New<SimpleDeletionHandler>();
  userService->Parent().SetAuthenticator(
      New<Authenticator>(userService, migrationHandler, deletionHandler, std::move(environmentAuthToken)));
}

void LoginManager::SignOut(const std::function<bool(AuthProvider&)>& shouldSignOut) {
  const std::optional<net::Login>& login = userService->Parent().Login();
  if (const auto* config = login ? As<AuthConfig>(login->AuthConfig) : nullptr) config->SignOut(shouldSignOut);
}

void LoginManager::OnIdentityChanged() {
  if (restart) restart();
}

void LoginManager::ShowPlayerLogin() {
  LoginPrefs::SetShowPlayerLogin(true);
  if (restart) restart();
}

Task<bool> LoginManager::RequestDeletion() { return userService->Ask(New<RequestAccountDeletionCommand>()); }

}  // namespace lumaro
