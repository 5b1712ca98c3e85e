#pragma once
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;
struct DeleteAccount_Event;

// Explains what deleting the account means. A popup asks for a confirmation before the deletion is requested.
class RequestAccountDeletionDialog final : public UIDialog {
 public:
  void DeleteAccount();
  void OnInjected() override;

 private:
  Inject<Signal<DeleteAccount_Event>> deleteAccountSignal;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Ref<UIButton> deleteButton;
  std::vector<Ref<UIButton>> closeButtons;
  std::string confirmTitleLoc = "delete-account-final-confirmation-title",
              confirmDescriptionLoc = "delete-account-final-confirmation-body",
              confirmButtonALoc = "delete-account-final-confirmation-confirm-button",
              confirmButtonBLoc = "delete-account-final-confirmation-cancel-button";

 public:
  using Self = RequestAccountDeletionDialog;
  using Authored = Fields<UIDialog, &Self::deleteButton, &Self::closeButtons, &Self::confirmTitleLoc,
                          &Self::confirmDescriptionLoc, &Self::confirmButtonALoc, &Self::confirmButtonBLoc>;
};

}  // namespace lumaro
