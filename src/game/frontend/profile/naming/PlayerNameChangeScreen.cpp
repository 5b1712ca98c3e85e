#include "game/frontend/profile/naming/PlayerNameChangeScreen.h"

#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "game/ui/widgets/Words.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/profile/UserCurrencies.h"
#include "model/vantor.model.h"

namespace lumaro {

void PlayerNameChangeScreen::OnInjected() {
  NameEntryDialog::OnInjected();
  CloseAtTap(*this, backButton);
}

void PlayerNameChangeScreen::Enter(Callback<> onTransitionComplete) {
  hasChangedName = false;
  const int amount = userCurrencies->GetActualValue(playerNameChangeSystem->NameChangeCurrency());
  nameChangesOwnedDescription->SetLoc(
      SwayLang::GetTranslator("player-name-change-screen-owned-description").Bind("amount", amount));
  nameChangesOwnedDescription->GetComponent<Words>()->SetInk(Ink::Soft);
  UpdateButtonState();
  NameEntryDialog::Enter(std::move(onTransitionComplete));
}

bool PlayerNameChangeScreen::CanContinue() const {
  return NameEntryDialog::CanContinue() && playerNameChangeSystem->HasNameChangeLeft();
}

void PlayerNameChangeScreen::ShowWhatIsMissing() {
  NameEntryDialog::ShowWhatIsMissing();
  if (!playerNameChangeSystem->HasNameChangeLeft())
    nameChangesOwnedDescription->GetComponent<Words>()->SetInk(Ink::Bad);
}

void PlayerNameChangeScreen::ContinueButtonClicked() {
  if (Username() == profileTO->name) ShowSameNamePopup();
  else if (!WaitingToContinue()) ShowConfirmationPopup();
}

void PlayerNameChangeScreen::ShowSameNamePopup() {
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran(sameNameTitleTranslation);
  popup.Description = Lang::Tran(sameNameDescriptionTranslation);
  popup.ButtonA.Text = Lang::Tran(sameNameButtonTranslation);
  popupSignal->Dispatch(popup);
}

void PlayerNameChangeScreen::ShowConfirmationPopup() {
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran(confirmationTitleTranslation);
  popup.Description = SwayLang::GetTranslator(confirmationDescriptionTranslation).Bind("name", Username()).ToString();
  popup.ButtonA = {.Text = Lang::Tran(confirmationConfirmButtonTranslation), .Action = {this, [this] { Continue(); }}};
  popup.ButtonB.Text = Lang::Tran(confirmationBackButtonTranslation);
  popupSignal->Dispatch(popup);
}

void PlayerNameChangeScreen::ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) {
  playerNameChangeController->ProfileSetupComplete(username, std::move(successCallback));
}

void PlayerNameChangeScreen::OnContinueResponse(bool success) {
  hasChangedName = success;
  NameEntryDialog::OnContinueResponse(success);
}

}  // namespace lumaro
