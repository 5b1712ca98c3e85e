#pragma once
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

enum class ThirdPartyLoginProviderType : std::uint8_t { None, SignInWithApple, SignInWithGoogle };

enum class ThirdPartyLoginAvailability {
  UnknownError,
  NotRegistered,
  FeatureFlagDisabled,
  InvalidConfiguration,
  NotSupportedByOSVersion,
  Available
};

struct ThirdPartyLoginResult {
  bool Success = false, AccountChanged = false;
  std::string NewClide;  // of the account now in use
};

// An identity from outside the game that a player can link to his account, and so take it to another device.
class ThirdPartyLoginProvider : public Object {
 public:
  virtual ThirdPartyLoginAvailability Availability() const = 0;
  virtual std::optional<std::string> LoggedInUser() const = 0;  // his id there
  bool IsLoggedIn() const { return LoggedInUser().has_value(); }
  virtual bool AutomaticLoginEnabled() const = 0;  // at the next start
  virtual void SetAutomaticLoginEnabled(bool enabled) = 0;
  virtual Ref<AuthProvider> GetAuthProvider() = 0;  // none: it adds nothing to the login request

  virtual Task<ThirdPartyLoginResult> UserRequestedLogin() = 0;
  virtual Task<> UserRequestedLogout() = 0;
  virtual void SystemRequestedLogout() = 0;  // at once
};

}  // namespace lumaro
