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
  std::string NewClide;  // the id of the current account
};

// An external identity that the player can link to the account, to use the account on other devices.
class IThirdPartyLoginProvider : public Object {
 public:
  virtual ThirdPartyLoginAvailability Availability() const = 0;
  virtual std::optional<std::string> LoggedInUser() const = 0;  // the player's id at that service
  bool IsLoggedIn() const { return LoggedInUser().has_value(); }
  virtual bool AutomaticLoginEnabled() const = 0;  // at the next start
  virtual void SetAutomaticLoginEnabled(bool enabled) = 0;
  virtual Ref<AuthProvider> GetAuthProvider() = 0;  // null if it adds nothing to the login

  virtual Task<ThirdPartyLoginResult> UserRequestedLogin() = 0;
  virtual Task<> UserRequestedLogout() = 0;
  virtual void SystemRequestedLogout() = 0;  // takes effect at once
};

}  // namespace lumaro
