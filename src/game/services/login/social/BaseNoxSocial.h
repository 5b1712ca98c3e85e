#pragma once
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

// The credential of an outside sign-in, as its wrapper hands it to the login.
class SocialAuthProvider : public AuthProvider {};

// The wrapper of one outside sign-in service. It holds the signed-in user `U`, and remembers on this device whether the
// next start signs in without asking.
template <class U>
class BaseNoxSocial : public Object {
 public:
  BaseNoxSocial(Ref<lumaro::LoginManager> loginManager, bool signInAutomatically)
      : loginManager(std::move(loginManager)), automaticSignInDefaultValue(signInAutomatically) {}

  virtual Task<> Init() = 0;  // before each login; may sign in without asking
  virtual Task<> UserRequestedLogin() = 0;
  virtual Task<> UserRequestedLogout() = 0;
  virtual void SystemRequestedLogout() = 0;  // at once
  // The server has refused the user's token: the next start fetches a new one.
  virtual void SystemRequestedNewToken() {
    if (localUser) SystemRequestedLogout();
    SetAutomaticLoginEnabled(true);
  }
  void ResetToDefault() { SetAutomaticLoginEnabled(automaticSignInDefaultValue); }

  const Ref<U>& LocalUser() const { return localUser; }  // none while signed out
  virtual Ref<SocialAuthProvider> GetAuthTokenProvider() = 0;

  // Adds the user's friends to `friendResult`. A service that knows none adds nothing.
  virtual Task<> GetFriends(std::shared_ptr<std::vector<Ref<U>>> friendResult, bool loadPictures,
                            bool loadClidesFromUserService = true) {
    return {};
  }

  bool AutomaticLoginEnabled() const {
    return New<EnginePlayerPrefsStorage>()->GetInt(AutomaticLoginKey(), automaticSignInDefaultValue ? 1 : 0) > 0;
  }
  void SetAutomaticLoginEnabled(bool enabled) {
    const auto prefs = New<EnginePlayerPrefsStorage>();
    prefs->SetInt(AutomaticLoginKey(), enabled ? 1 : 0);
    prefs->Save();
  }
  bool AutomaticSignInDefaultValue() const { return automaticSignInDefaultValue; }  // when the player never chose

 protected:
  virtual std::string AutomaticLoginKey() const = 0;  // of the preference

  Ref<U> localUser;
  const Weak<lumaro::LoginManager> loginManager;

 private:
  const bool automaticSignInDefaultValue;
};

}  // namespace lumaro
