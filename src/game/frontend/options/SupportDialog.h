#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class ContactCustomerSupport;
class ShopItemPurchaseMessagePopupsV2;
class UIButton;

// Where a player finds help: a mail to us, the answers on the web, the terms.
class SupportDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void OnInjected() override;

 private:
  void ContactSupport();

  Inject<ContactCustomerSupport> contactCustomerSupport;
  Inject<ShopItemPurchaseMessagePopupsV2> purchases;
  Inject<logic::FeatureFlags> featureFlags;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> contactSupportButton, helpPortalButton, termsAndConditionsButton, restorePurchasesButton,
      deleteAccountButton;

 public:
  using Authored =
      Fields<UIAnimationScreen, &SupportDialog::closeButtons, &SupportDialog::contactSupportButton,
             &SupportDialog::helpPortalButton, &SupportDialog::termsAndConditionsButton,
             &SupportDialog::restorePurchasesButton, &SupportDialog::deleteAccountButton>;
};

}  // namespace lumaro
