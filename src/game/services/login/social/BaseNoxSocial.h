#pragma once
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

// The credential of an external sign-in.
class SocialAuthProvider : public AuthProvider {};

// Base class for an external sign-in service. It holds the signed-in user `U`, and stores on this device whether the
// next start signs in automatically.
template <class U>
class BaseNoxSocial : public Object {
 public:
  BaseNoxSocial(Ref<lumaro::LoginManager> loginManager, bool signInAutomatically)
      : loginManager(std::move(loginManager)), automaticSignInDefaultValue(signInAutomatically) {}

  virtual Task<> Init() = 0;  // called before each login; may sign in without asking
  virtual Task<> UserRequestedLogin() = 0;
  virtual Task<> UserRequestedLogout() = 0;
  virtual void SystemRequestedLogout() = 0;  // takes effect at once
  // The server has refused the user's token, so the next start requests a new one.
  virtual void SystemRequestedNewToken() {
    if (localUser) SystemRequestedLogout();
    SetAutomaticLoginEnabled(true);
  }
  void ResetToDefault() { SetAutomaticLoginEnabled(automaticSignInDefaultValue); }

  const Ref<U>& LocalUser() const { return localUser; }  // null while signed out
  virtual Ref<SocialAuthProvider> GetAuthTokenProvider() = 0;

  // Adds the user's friends to `friendResult`. Services without friends add nothing.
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
  // Used if the player has never chosen.
  bool AutomaticSignInDefaultValue() const { return automaticSignInDefaultValue; }

 protected:
  virtual std::string AutomaticLoginKey() const = 0;  // the key of the preference

  Ref<U> localUser;
  const Weak<lumaro::LoginManager> loginManager;

 private:
  const bool automaticSignInDefaultValue;
};

}  // namespace lumaro
