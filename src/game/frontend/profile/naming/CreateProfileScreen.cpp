#include "game/frontend/profile/naming/CreateProfileScreen.h"

#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/ui/buttons/UIButton.h"

namespace lumaro {

void CreateProfileScreen::OnInjected() {
  NameEntryDialog::OnInjected();
  closeButton->AddListener({this, [this] {
                              if (!WaitingToContinue() && CanClose()) Close();
                            }});
}

void CreateProfileScreen::ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) {
  controller->ProfileSetupComplete(username, std::move(successCallback));
}

Task<> CreateProfileScreen::TransitionOut() {
  co_await NameEntryDialog::TransitionOut();
  const bool wasTheFirstFlow = mainMenuModel->ActiveTab() == MainMenuModel::Tab::None;
  if (wasTheFirstFlow) coroutineRunner->StartCoroutine(mainMenuController->StartPlaySongFlow());
}

}  // namespace lumaro
