/*
 * Shows the recovery button only if the feature flag is on and the sign-in page is configured, and
 * opens the recovery dialog at a tap.
 */
#include "game/frontend/options/account/recovery/AccountBindingsGKIDStartRecoveryButton.h"

#include "game/frontend/options/account/recovery/AccountBindingsGKIDRecoveryDialog.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

void AccountBindingsGKIDStartRecoveryButton::OnInjected() {
  // Decided once, at injection; a later change of the flag is not noticed here.
  gkidAccountRecoveryBtn->Owner()->SetActive(
      featureFlags->GKIDAccountRecoveryEnabled() && AccountBindingsGKIDRecoveryDialog::IsAvailable());
  gkidAccountRecoveryBtn->AddListener(
      {this, [this] { screenManager->RequestDialog<AccountBindingsGKIDRecoveryDialog>(); }});
}

}  // namespace lumaro
