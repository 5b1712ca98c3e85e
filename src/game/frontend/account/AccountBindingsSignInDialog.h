#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;

// Where the player links the account to an identity that they have elsewhere, or gets an older account back.
class AccountBindingsSignInDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void CloseFromAccountBindings();  // without an animation
  void OnInjected() override;

 protected:
  Task<> TransitionOut() override;

 private:
  std::vector<Ref<UIButton>> closeButtons;
  bool wantsToCloseImmediately = false;

 public:
  using Authored = Fields<UIAnimationScreen, &AccountBindingsSignInDialog::closeButtons>;
};

// Tells that the company's own accounts can no longer be used to sign in. All it says stands in its template.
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
