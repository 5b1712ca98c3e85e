#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;

// The privacy notice. It is shown over the title at the very first start, and can only be closed with its button.
class GDPRPrivacyScreen final : public UIAnimationScreen {
 public:
  Callback<> Closed;

  void OnStarted() override;
  BackKey OnBackKey() override { return BackKey::Stays; }

 private:
  void OnTransitionInComplete() override;
  void OnContinueClicked();
  void OnTextAreaClicked();

  Ref<Label> textLbl;
  Ref<UIButton> textButton, continueBtn;

 public:
  using Authored = Fields<UIAnimationScreen, &GDPRPrivacyScreen::textLbl, &GDPRPrivacyScreen::textButton,
                          &GDPRPrivacyScreen::continueBtn>;
};

}  // namespace lumaro
