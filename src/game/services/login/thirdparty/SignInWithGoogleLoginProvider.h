/*
 * Declares the provider that offers Google through the common interface. It keeps no sign-in state
 * of its own, so its answers always match those of the shared noxSocial object.
 */
#pragma once
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class NoxSocialSignInWithGoogle;
class UserService;

// Sign in with Google, for the account screens.
class SignInWithGoogleLoginProvider final : public IThirdPartyLoginProvider {
 public:
  explicit SignInWithGoogleLoginProvider(Ref<NoxSocialSignInWithGoogle> noxSocial);

  ThirdPartyLoginAvailability Availability() const override;
  std::optional<std::string> LoggedInUser() const override;
  bool AutomaticLoginEnabled() const override;
  void SetAutomaticLoginEnabled(bool enabled) override;
  Ref<AuthProvider> GetAuthProvider() override;

  Task<ThirdPartyLoginResult> UserRequestedLogin() override;  // sends one request to the server
  Task<> UserRequestedLogout() override;
  void SystemRequestedLogout() override;

 private:
  // Both are injected after construction: Availability needs the flags and UserRequestedLogin the
  // service, so neither may be called earlier.
  Inject<logic::FeatureFlags> featureFlags;
  Inject<UserService> userService;
  const Ref<NoxSocialSignInWithGoogle> noxSocial;
};

}  // namespace lumaro
