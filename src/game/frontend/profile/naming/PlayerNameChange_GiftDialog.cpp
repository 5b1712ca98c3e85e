#include "game/frontend/profile/naming/PlayerNameChange_GiftDialog.h"

#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void PlayerNameChange_GiftDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  claimButton->AddListener({this, [this] {
                              if (!CanClose()) return;
                              wantsToChangeName = true;
                              Close();
                            }});
}

void PlayerNameChange_GiftDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  const Callback<> whenDone = std::exchange(onDone, {});
  if (std::exchange(wantsToChangeName, false))
    RunToTheEnd(playerNameChangeScreenController->ShowCoroutine({}, whenDone));
  else if (whenDone) whenDone();
}

}  // namespace lumaro
