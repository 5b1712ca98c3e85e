/*
 * Closes both dialogs from their close buttons, and lets the sign-in dialog skip its closing
 * animation when CloseFromAccountBindings asks for it.
 */
#include "game/frontend/account/AccountBindingsSignInDialog.h"

#include "game/ui/buttons/UIButton.h"

namespace lumaro {

void AccountBindingsSignInDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  for (const Ref<UIButton>& button : closeButtons) button->AddListener({this, [this] { Close(); }});
}

void AccountBindingsSignInDialog::CloseFromAccountBindings() {
  wantsToCloseImmediately = true;
  Close();
}

Task<> AccountBindingsSignInDialog::TransitionOut() {
  // Reading the flag also clears it, so that a later ordinary close is animated again.
  if (std::exchange(wantsToCloseImmediately, false)) return {};
  return UIAnimationScreen::TransitionOut();
}

void AccountBindingsGKIDDeprecatedDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  for (const Ref<UIButton>& button : closeButtons) button->AddListener({this, [this] { Close(); }});
}

}  // namespace lumaro
