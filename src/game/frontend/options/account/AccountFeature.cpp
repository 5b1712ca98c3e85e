#include "game/frontend/options/account/AccountFeature.h"

#include "game/app/events/GKIDLoginChangedEvent.h"
#include "game/frontend/options/account/deletion/AccountPendingDeletionErrorComponent.h"
#include "game/frontend/options/account/deletion/RequestAccountDeletionDialog.h"
#include "game/frontend/options/account/login/AccountConflictDialog.h"
#include "game/frontend/options/account/login/PlayerLoginUI.h"
#include "game/frontend/options/account/recovery/AccountBindingsGKIDRecoveryDialog.h"
#include "game/frontend/options/account/recovery/AccountBindingsGKIDStartRecoveryButton.h"
#include "game/frontend/options/account/signin/AccountBindingSignInSettingsElement.h"
#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInResultDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignOutConfirmDialog.h"
#include "game/frontend/options/account/signin/ThirdPartyLoginButton.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void AccountFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<ThirdPartyLoginChangedEvent>>();
  session.Bind<ThirdPartyLoginRunner>();
  session.Bind<Signal<GKIDLoginChangedEvent>>();
}

void AccountFeature::RegisterTypes() {
  RegisterComponents<AccountBindingsSignInDialog, AccountBindingsSignInResultDialog,
                     AccountBindingsSignOutConfirmDialog, AccountBindingsConflictDialog,
                     AccountBindingsGKIDDeprecatedDialog>();
  RegisterComponents<ThirdPartyLoginButton, AccountBindingSignInSettingsElement, AccountBindingsGKIDStartRecoveryButton,
                     AccountBindingsGKIDRecoveryDialog>();
  RegisterComponents<RequestAccountDeletionDialog, AccountPendingDeletionErrorComponent>();
  RegisterComponents<PlayerLoginUI, AccountConflictDialog, AccountConflictUI>();
}

void AccountFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenLayer;
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<AccountBindingsSignInDialog>(
      Dialog, 20, assets.AccountBindingsSignInDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<AccountBindingsSignInResultDialog>(
      Dialog, 21, assets.AccountBindingsSignInResultDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<AccountBindingsSignOutConfirmDialog>(
      Dialog, 21, assets.AccountBindingsSignOutConfirmDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<AccountBindingsConflictDialog>(
      Dialog, 23, assets.AccountBindingsConflictDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<AccountBindingsGKIDDeprecatedDialog>(
      Dialog, 22, assets.AccountBindingsGKIDDeprecatedDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<AccountBindingsGKIDRecoveryDialog>(
      Dialog, 22, assets.AccountBindingsGKIDRecoveryDialog(), DestroyWhenContextDisabled);
}

void AccountFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<RequestAccountDeletionDialog>(
      ScreenLayer::Dialog, 11, assets.DeleteAccountDialog(), ScreenPersistenceType::NeverPersist);
}

}  // namespace lumaro
