/*
 * Adapts the Google sign-in to the interface that the registrar and the account screens use.
 * Nearly all calls pass straight to noxSocial, which holds the user and the preference; this class
 * adds the feature flag and the choice of error.
 */
#include "game/services/login/thirdparty/SignInWithGoogleLoginProvider.h"

#include "game/services/login/thirdparty/NoxSocialSignInWithGoogle.h"
#include "game/services/login/userservice/UserService.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

SignInWithGoogleLoginProvider::SignInWithGoogleLoginProvider(Ref<NoxSocialSignInWithGoogle> noxSocial)
    : noxSocial(std::move(noxSocial)) {}

// The flag is checked first, so a disabled feature is reported as such even if the web server id
// is missing too.
ThirdPartyLoginAvailability SignInWithGoogleLoginProvider::Availability() const {
  if (!featureFlags->SignInWithGoogle()) return ThirdPartyLoginAvailability::FeatureFlagDisabled;
  return noxSocial->WebServerIdSet()
             ? ThirdPartyLoginAvailability::Available
             : ThirdPartyLoginAvailability::InvalidConfiguration;
}

std::optional<std::string> SignInWithGoogleLoginProvider::LoggedInUser() const {
  if (!noxSocial->LoggedIn()) return std::nullopt;
  return noxSocial->LocalUser()->id;
}

bool SignInWithGoogleLoginProvider::AutomaticLoginEnabled() const { return noxSocial->AutomaticLoginEnabled(); }
void SignInWithGoogleLoginProvider::SetAutomaticLoginEnabled(bool enabled) {
  noxSocial->SetAutomaticLoginEnabled(enabled);
}
Ref<AuthProvider> SignInWithGoogleLoginProvider::GetAuthProvider() { return noxSocial->GetAuthTokenProvider(); }

// Uses the variant that asks the server at once, because the screen needs to know whether the
// account has changed.
Task<ThirdPartyLoginResult> SignInWithGoogleLoginProvider::UserRequestedLogin() {
  const auto result = co_await noxSocial->UserRequestedLoginAndSyncWithServer(userService.get());
  co_return ThirdPartyLoginResult{
      .Success = result.Success, .AccountChanged = result.AccountChanged, .NewClide = result.NewClide};
}

Task<> SignInWithGoogleLoginProvider::UserRequestedLogout() { return noxSocial->UserRequestedLogout(); }
void SignInWithGoogleLoginProvider::SystemRequestedLogout() { noxSocial->SystemRequestedLogout(); }

}  // namespace lumaro
