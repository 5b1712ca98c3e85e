#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class ContactCustomerSupport;
class PlayerSupport;
class ShopItemPurchaseMessagePopupsV2;
class UIButton;
struct PlayerSupportMessageUpdateEvent;

// Links to the help pages, to customer support and to the terms. If PlayerSupport is enabled, help and support open
// inside the game. Otherwise they open a web page and a mail.
class SupportDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void ContactSupport();
  void OpenHelpPortal();
  void RefreshPlayerSupport();

  Inject<ContactCustomerSupport> contactCustomerSupport;
  Inject<ShopItemPurchaseMessagePopupsV2> purchases;
  Inject<PlayerSupport> playerSupport;
  Inject<Signal<PlayerSupportMessageUpdateEvent>> playerSupportMessageUpdate;
  Inject<logic::FeatureFlags> featureFlags;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> contactSupportButton, playerSupportButton, helpPortalButton, termsAndConditionsButton,
      restorePurchasesButton, deleteAccountButton;

 public:
  using Authored =
      Fields<UIAnimationScreen, &SupportDialog::closeButtons, &SupportDialog::contactSupportButton,
             &SupportDialog::playerSupportButton, &SupportDialog::helpPortalButton,
             &SupportDialog::termsAndConditionsButton, &SupportDialog::restorePurchasesButton,
             &SupportDialog::deleteAccountButton>;
};

}  // namespace lumaro
