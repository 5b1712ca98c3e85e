#pragma once

namespace lumaro {

class AuthProvider;
class ILoginDeletionHandler;
class ILoginMigrationHandler;
class UserService;

// Functions for the player's account during a session.
class ILoginManager {
 public:
  virtual ~ILoginManager() = default;
  virtual lumaro::UserService& UserService() const = 0;
  virtual void SignOut(const std::function<bool(AuthProvider&)>& shouldSignOut) = 0;
  virtual void OnIdentityChanged() = 0;      // ends the session; the next one logs in with the new identity
  virtual void ShowPlayerLogin() = 0;        // also ends the session
  virtual Task<bool> RequestDeletion() = 0;  // returns whether the server has accepted it
};

// The constructor gives the user service's hub its authenticator.
class LoginManager final : public Object, public ILoginManager {
 public:
  // Without a deletion handler, an account that is about to be deleted is replaced by a new one.
  LoginManager(Ref<lumaro::UserService> service, Ref<ILoginMigrationHandler> migrationHandler,
               Ref<ILoginDeletionHandler> deletionHandler, Callback<> restart, std::string environmentAuthToken);

  lumaro::UserService& UserService() const override { return *userService; }
  void SignOut(const std::function<bool(AuthProvider&)>& shouldSignOut) override;
  void OnIdentityChanged() override;
  void ShowPlayerLogin() override;
  Task<bool> RequestDeletion() override;

 private:
  const Ref<lumaro::UserService> userService;
  const Callback<> restart;
};

}  // namespace lumaro
