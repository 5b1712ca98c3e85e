#pragma once

namespace lumaro {

class AuthProvider;
class ILoginDeletionHandler;
class ILoginMigrationHandler;
class UserService;

// What the game may do about the player's account once the session runs.
class ILoginManager {
 public:
  virtual ~ILoginManager() = default;
  virtual lumaro::UserService& UserService() const = 0;
  virtual void SignOut(const std::function<bool(AuthProvider&)>& shouldSignOut) = 0;
  virtual void OnIdentityChanged() = 0;  // ends the session: the next one logs in as who the player is now
  virtual void ShowPlayerLogin() = 0;    // ends the session, too
  virtual Task<> RequestDeletion() = 0;
};

// Making one gives the user service's hub its authenticator.
class LoginManager final : public Object, public ILoginManager {
 public:
  // Without a deletion handler, an account that waits for its deletion is given up.
  LoginManager(Ref<lumaro::UserService> service, Ref<ILoginMigrationHandler> migrationHandler,
               Ref<ILoginDeletionHandler> deletionHandler, Callback<> restart, std::string environmentAuthToken);

  lumaro::UserService& UserService() const override { return *userService; }
  void SignOut(const std::function<bool(AuthProvider&)>& shouldSignOut) override;
  void OnIdentityChanged() override;
  void ShowPlayerLogin() override;
  Task<> RequestDeletion() override;

 private:
  const Ref<lumaro::UserService> userService;
  const Callback<> restart;
};

}  // namespace lumaro
