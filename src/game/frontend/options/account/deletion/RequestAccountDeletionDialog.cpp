#include "game/frontend/options/account/deletion/RequestAccountDeletionDialog.h"

#include "game/app/events/DeleteAccount_Event.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void RequestAccountDeletionDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  deleteButton->AddListener({this, &Self::DeleteAccount});
}

void RequestAccountDeletionDialog::DeleteAccount() {
  ShowPopupWithButtonsEvent question;
  question.PrefabAsset = gameConfig->UIConfig->Screens->PopupScreen();
  question.TitleLoc = &SwayLang::GetTranslator(confirmTitleLoc);
  question.DescriptionLoc = &SwayLang::GetTranslator(confirmDescriptionLoc);
  // The popup's first button is the bright one. It keeps the account, as in this dialog.
  question.ButtonA = {.Loc = &SwayLang::GetTranslator(confirmButtonBLoc), .Action = {this, [this] { Close(); }}};
  question.ButtonB = {
      .Loc = &SwayLang::GetTranslator(confirmButtonALoc),
      .Action = {this, [this] { deleteAccountSignal->Dispatch({}); }},
      .ActionAfterClose = true};
  popupSignal->Dispatch(question);
}

}  // namespace lumaro
