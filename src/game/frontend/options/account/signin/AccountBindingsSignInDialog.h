#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;

// Lets the player link the account to a sign-in such as Google, or recover an older account.
class AccountBindingsSignInDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void CloseFromAccountBindings();  // closes without an animation
  void OnInjected() override;

 protected:
  Task<> TransitionOut() override;

 private:
  std::vector<Ref<UIButton>> closeButtons;
  bool wantsToCloseImmediately = false;

 public:
  using Authored = Fields<UIAnimationScreen, &AccountBindingsSignInDialog::closeButtons>;
};

// Tells the player that company accounts (GKID) can no longer be used to sign in. The text is in the dialog's template.
class AccountBindingsGKIDDeprecatedDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void OnInjected() override;

 private:
  std::vector<Ref<UIButton>> closeButtons;

 public:
  using Authored = Fields<UIAnimationScreen, &AccountBindingsGKIDDeprecatedDialog::closeButtons>;
};

}  // namespace lumaro
