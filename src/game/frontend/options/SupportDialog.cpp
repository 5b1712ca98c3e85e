#include "game/frontend/options/SupportDialog.h"

#include "game/frontend/account/RequestAccountDeletionDialog.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/services/support/URLUtils.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr const char* kLock = "OptionsDialog_ContactCustomerSupport";

void SupportDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
  contactSupportButton->AddListener({this, &SupportDialog::ContactSupport});
  helpPortalButton->AddListener({this, [this] { URLUtils::Open(URLUtils::GetHelpPortalURL(*gameConfig)); }});
  termsAndConditionsButton->AddListener(
      {this, [this] { URLUtils::Open(URLUtils::GetTermsOfServiceURL(*gameConfig)); }});
  restorePurchasesButton->Owner()->SetActive(
      featureFlags->IsEnabled(gameConfig->Config->ShowRestorePurchasesButtonInSupport));
  deleteAccountButton->Owner()->SetActive(featureFlags->DeleteAccountEnabled());
  deleteAccountButton->AddListener({this, [this] { screenManager->RequestDialog<RequestAccountDeletionDialog>(); }});
  restorePurchasesButton->AddListener({this, [this] { purchases->StartRestorePurchasesManually(); }});
}

void SupportDialog::ContactSupport() {
  // The callback holds the lock, so the lock also ends when the callback is dropped without a call.
  auto lock = std::make_shared<InteractionLock>(*eventBus, kLock);
  contactCustomerSupport->SendMessageToCustomerSupport({this, [lock] { lock->End(); }});
}

}  // namespace lumaro
