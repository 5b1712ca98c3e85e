#include "game/frontend/options/account/signin/AccountBindingSignInSettingsElement.h"

#include "game/frontend/options/account/recovery/AccountBindingsGKIDRecoveryDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

void AccountBindingSignInSettingsElement::OnInjected() {
  Owner()->SetActive(HasSomethingToOffer());
  openButton->AddListener({this, &AccountBindingSignInSettingsElement::OnOpenClicked});
}

// The feature flag alone is not enough: on a device without any sign-in the account dialog would be empty.
bool AccountBindingSignInSettingsElement::HasSomethingToOffer() const {
  const auto isAvailable = [this](ThirdPartyLoginProviderType type) {
    return registrar->GetProviderAvailability(type) == ThirdPartyLoginAvailability::Available;
  };
  if (featureFlags->SignInWithApple() && isAvailable(ThirdPartyLoginProviderType::SignInWithApple)) return true;
  if (featureFlags->SignInWithGoogle() && isAvailable(ThirdPartyLoginProviderType::SignInWithGoogle)) return true;
  return featureFlags->GKIDAccountRecoveryEnabled() && AccountBindingsGKIDRecoveryDialog::IsAvailable();
}

void AccountBindingSignInSettingsElement::OnOpenClicked() {
  screenManager->RequestDialog<AccountBindingsSignInDialog>();
}

}  // namespace lumaro
