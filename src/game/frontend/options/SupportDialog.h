#pragma once
#include "game/ui/UIAnimationScreen.h"

namespace lumaro {

class ContactCustomerSupport;
class UIButton;

// Where a player finds help: a mail to us, the answers on the web, the terms.
class SupportDialog final : public UIAnimationScreen {
 public:
  void OnInjected() override;

 private:
  void ContactSupport();

  Inject<ContactCustomerSupport> contactCustomerSupport;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> contactSupportButton, helpPortalButton, termsAndConditionsButton;

 public:
  using Authored = Fields<UIAnimationScreen, &SupportDialog::closeButtons, &SupportDialog::contactSupportButton,
                          &SupportDialog::helpPortalButton, &SupportDialog::termsAndConditionsButton>;
};

}  // namespace lumaro
