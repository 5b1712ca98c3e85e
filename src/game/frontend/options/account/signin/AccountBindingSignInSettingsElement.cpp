/*
 * Shows the button in the settings only if a sign-in or the account recovery can be used, and
 * opens the account dialog at a tap.
 */
#include "game/frontend/options/account/signin/AccountBindingSignInSettingsElement.h"

#include "game/frontend/options/account/recovery/AccountBindingsGKIDRecoveryDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

void AccountBindingSignInSettingsElement::OnInjected() {
  Owner()->SetActive(HasSomethingToOffer(*featureFlags, *registrar));
  openButton->AddListener({this, &AccountBindingSignInSettingsElement::OnOpenClicked});
}

// Apple and Google each need their flag and a provider that the registrar reports as available.
// Recovery has no provider there, so its flag and the build's configuration decide. With both
// sign-in flags off, recovery alone still shows the button.
bool AccountBindingSignInSettingsElement::HasSomethingToOffer(
    const logic::FeatureFlags& flags, const ThirdPartyLoginRegistrar& registrar) {
  const auto isAvailable = [&registrar](ThirdPartyLoginProviderType type) {
    return registrar.GetProviderAvailability(type) == ThirdPartyLoginAvailability::Available;
  };
  if (flags.SignInWithApple() && isAvailable(ThirdPartyLoginProviderType::SignInWithApple)) return true;
  if (flags.SignInWithGoogle() && isAvailable(ThirdPartyLoginProviderType::SignInWithGoogle)) return true;
  return flags.GKIDAccountRecoveryEnabled() && AccountBindingsGKIDRecoveryDialog::IsAvailable();
}

void AccountBindingSignInSettingsElement::OnOpenClicked() {
  screenManager->RequestDialog<AccountBindingsSignInDialog>();
}

}  // namespace lumaro
