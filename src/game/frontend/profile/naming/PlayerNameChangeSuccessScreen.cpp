#include "game/frontend/profile/naming/PlayerNameChangeSuccessScreen.h"

#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"

namespace lumaro {

void PlayerNameChangeSuccessScreen::OnInjected() {
  UIDialog::OnInjected();
  doneButton->AddListener({this, [this] { Close(); }});
}

void PlayerNameChangeSuccessScreen::Setup(const std::string& newName) { newNameLabel->SetLocalisedText(newName); }

}  // namespace lumaro
