#pragma once
#include "game/services/login/userservice/AllInOneLoginCommand.h"
#include "net/hub/Login.h"

namespace lumaro {

// Provides one kind of credential for the login. It adds the credential to each attempt, and receives the result.
class AuthProvider : public Object {
 public:
  virtual LoginBy GetLoginBy() const = 0;
  virtual bool IsCrossDevice() const = 0;  // true if it works on several devices
  virtual bool IsSignedIn() const { return false; }
  virtual std::string GetCurrentLoginId() const = 0;

  virtual Task<> SignIn() { return {}; }  // may ask the player
  virtual void SignOut() {}
  virtual Task<> LoadCredentials() { return {}; }  // called before each attempt
  virtual void Populate(AllInOneLoginCommand& command) = 0;
  virtual void HandleResult(const AllInOneLoginCommand& command) {}

  bool UsedLastLogin = false;  // set by Populate if it has added a credential

 protected:
  static std::string IssuedVorla(const AllInOneLoginCommand& command) {
    return command.Result.ticket ? command.Result.ticket->Vorla : "";
  }
  // A login with a sign-in may lead to the sign-in's account instead of the device's account.
  static bool MayReplaceVorla(const AllInOneLoginCommand& command) {
    return command.Credentials->loginBy == LoginBy::UNKNOWN || command.Credentials->loginBy == LoginBy::USERNAME;
  }
};

// The providers of one login. They fill the request in this order, so later ones can replace the data of earlier ones.
struct AuthConfig final : Object, net::IAuthConfig {
  AuthConfig(lumaro::LoginBy loginBy, std::vector<Ref<AuthProvider>> providers)
      : LoginBy(loginBy), Providers(std::move(providers)) {}

  AuthProvider* GetProvider(lumaro::LoginBy loginBy) const {
    const auto found = std::ranges::find(Providers, loginBy, &AuthProvider::GetLoginBy);
    return found == Providers.end() ? nullptr : found->get();
  }
  template <class T> T* GetProvider() const {  // the first one of this class, or null
    for (const Ref<AuthProvider>& provider : Providers)
      if (T* wanted = As<T>(provider.get())) return wanted;
    return nullptr;
  }
  void SignOut(const std::function<bool(AuthProvider&)>& shouldSignOut) const {
    for (const Ref<AuthProvider>& provider : Providers)
      if (shouldSignOut(*provider)) provider->SignOut();
  }

  const lumaro::LoginBy LoginBy;
  const std::vector<Ref<AuthProvider>> Providers;
};

}  // namespace lumaro
