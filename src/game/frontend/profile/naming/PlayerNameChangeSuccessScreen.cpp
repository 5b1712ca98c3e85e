#include "game/frontend/profile/naming/PlayerNameChangeSuccessScreen.h"

#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/CloseButtons.h"

namespace lumaro {

void PlayerNameChangeSuccessScreen::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, doneButton);
}

void PlayerNameChangeSuccessScreen::Setup(const std::string& newName) { newNameLabel->SetLocalisedText(newName); }

}  // namespace lumaro
