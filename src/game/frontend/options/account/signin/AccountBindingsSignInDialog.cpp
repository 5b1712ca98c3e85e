/*
 * Closes two dialogs at their close buttons, and lets the account dialog skip its closing
 * animation when CloseFromAccountBindings is used.
 */
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"

#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void AccountBindingsSignInDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
}

void AccountBindingsSignInDialog::CloseFromAccountBindings() {
  wantsToCloseImmediately = true;
  Close();
}

Task<> AccountBindingsSignInDialog::TransitionOut() {
  // Reading the flag also clears it, so the next ordinary close is animated again.
  if (std::exchange(wantsToCloseImmediately, false)) return {};
  return UIAnimationScreen::TransitionOut();
}

void AccountBindingsGKIDDeprecatedDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
}

}  // namespace lumaro
