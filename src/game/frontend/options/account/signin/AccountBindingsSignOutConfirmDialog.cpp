/*
 * Both buttons and the back key end in Choose(), which passes one answer to the callback that
 * Populate() stored. Until Populate() has run there is no callback, and a choice has no effect.
 */
#include "game/frontend/options/account/signin/AccountBindingsSignOutConfirmDialog.h"

#include "game/frontend/options/account/signin/ProviderNames.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void AccountBindingsSignOutConfirmDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  signOutButton->AddListener({this, [this] { Choose(/*signsOut=*/true); }});
  cancelButton->AddListener({this, [this] { Choose(/*signsOut=*/false); }});
}

void AccountBindingsSignOutConfirmDialog::Populate(
    ThirdPartyLoginProviderType type, const config::ThirdPartyLoginUiConfig* uiConfig, Callback<bool> btnChoiceCB) {
  buttonCB = std::move(btnChoiceCB);
  ProviderNames::ShowIcon(providerImg, uiConfig);
  txtLbl->SetLoc(Lang::TranWithParams("settings-binding-sign-out-confirm", "Do you want to sign out from [provider]?")
                     .Bind("provider", ProviderNames::NameOf(type, uiConfig)));
}

void AccountBindingsSignOutConfirmDialog::Choose(bool signsOut) {
  if (!CanClose()) return;
  // The callback leaves the member before it runs, so a second tap while the dialog is still open
  // finds nothing to call.
  if (const Callback<bool> answer = std::exchange(buttonCB, {})) answer(signsOut);
}

BackKey AccountBindingsSignOutConfirmDialog::OnBackKey() {
  // Choose() would drop the answer now, so the key must not be reported as done.
  if (!CanClose()) return BackKey::Stays;
  Choose(/*signsOut=*/false);
  return BackKey::Done;
}

}  // namespace lumaro
