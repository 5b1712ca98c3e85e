/*
 * Declares a sign-in provider whose state is a stored preference: the sign-out methods set it to
 * 0, and LoggedInUser reads it. No method here sets it to 1, so that has to happen elsewhere
 * before a login can succeed.
 */
#pragma once
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"

namespace lumaro::logic {
class UserBasicInfo;
}

namespace lumaro {

// Simulates a sign-in service, for work on screens. The preference "Dummy<name>LoggedIn" determines whether logging in
// succeeds.
class MockThirdPartyLoginProvider final : public IThirdPartyLoginProvider {
 public:
  MockThirdPartyLoginProvider(std::string_view name, Ref<LoginManager> loginManager)
      : prefsKey(Concat("Dummy", name, "LoggedIn")), loginManager(std::move(loginManager)) {}

  ThirdPartyLoginAvailability Availability() const override { return ThirdPartyLoginAvailability::Available; }
  std::optional<std::string> LoggedInUser() const override;
  bool AutomaticLoginEnabled() const override { return automaticLoginEnabled; }
  void SetAutomaticLoginEnabled(bool enabled) override { automaticLoginEnabled = enabled; }
  // Null, so the registrar collects no credentials from it and the server never sees this
  // identity.
  Ref<AuthProvider> GetAuthProvider() override { return nullptr; }

  Task<ThirdPartyLoginResult> UserRequestedLogin() override;
  Task<> UserRequestedLogout() override;
  void SystemRequestedLogout() override { prefs->SetInt(prefsKey, 0); }

 private:
  // Filled by injection and not by the constructor, so UserRequestedLogin must not run before
  // that.
  Inject<logic::UserBasicInfo> basicInfo;
  const Ref<EnginePlayerPrefsStorage> prefs = New<EnginePlayerPrefsStorage>();
  const std::string prefsKey;
  const Ref<LoginManager> loginManager;
  // Not stored, so each new object starts with false.
  bool automaticLoginEnabled = false;
};

}  // namespace lumaro
