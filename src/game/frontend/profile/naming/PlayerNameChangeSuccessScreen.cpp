#include "game/frontend/profile/naming/PlayerNameChangeSuccessScreen.h"

#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void PlayerNameChangeSuccessScreen::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, doneButton);
}

void PlayerNameChangeSuccessScreen::Setup(const std::string& newName) { newNameLabel->SetLocalisedText(newName); }

}  // namespace lumaro
