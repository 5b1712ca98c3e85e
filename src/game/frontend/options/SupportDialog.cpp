#include "game/frontend/options/SupportDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/options/account/deletion/RequestAccountDeletionDialog.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/services/support/PlayerSupport.h"
#include "game/services/support/PlayerSupportRoosters.h"
#include "game/services/support/URLUtils.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr const char* kContactSupportLock = "OptionsDialog_ContactCustomerSupport";

void SupportDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
  contactSupportButton->AddListener({this, &SupportDialog::ContactSupport});
  playerSupportButton->AddListener({this, [this] { playerSupport->OpenSupportPanel(); }});
  helpPortalButton->AddListener({this, &SupportDialog::OpenHelpPortal});
  termsAndConditionsButton->AddListener(
      {this, [this] { URLUtils::Open(URLUtils::GetTermsOfServiceURL(*gameConfig)); }});
  restorePurchasesButton->Owner()->SetActive(
      featureFlags->IsEnabled(gameConfig->Config->ShowRestorePurchasesButtonInSupport));
  deleteAccountButton->Owner()->SetActive(featureFlags->DeleteAccountEnabled());
  deleteAccountButton->AddListener({this, [this] { screenManager->RequestDialog<RequestAccountDeletionDialog>(); }});
  restorePurchasesButton->AddListener({this, [this] { purchases->StartRestorePurchasesManually(); }});
  AutoSignalDetach::Add(
      *playerSupportMessageUpdate, {this, [this](PlayerSupportMessageUpdateEvent) { RefreshPlayerSupport(); }}, *this);
}

Task<> SupportDialog::TransitionIn() {
  RefreshPlayerSupport();
  return UIAnimationScreen::TransitionIn();
}

void SupportDialog::RefreshPlayerSupport() {
  const bool isEnabled = playerSupport->IsEnabled();
  playerSupportButton->Owner()->SetActive(isEnabled);
  contactSupportButton->Owner()->SetActive(!isEnabled);
  const int answers = playerSupport->GetSubMenuCount();
  playerSupportButton->EnableAlertRooster(answers > 0, answers);
}

void SupportDialog::OpenHelpPortal() {
  if (playerSupport->IsEnabled()) playerSupport->OpenHelpCenter();
  else URLUtils::Open(URLUtils::GetHelpPortalURL(*gameConfig));
}

void SupportDialog::ContactSupport() {
  // The callback owns the lock. So the lock also ends if the callback is destroyed without being called.
  auto lock = std::make_shared<InteractionLock>(*eventBus, kContactSupportLock);
  contactCustomerSupport->SendMessageToCustomerSupport({this, [lock] { lock->End(); }});
}

}  // namespace lumaro
