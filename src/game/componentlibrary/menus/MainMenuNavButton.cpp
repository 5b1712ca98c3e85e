#include "game/componentlibrary/menus/MainMenuNavButton.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/ui/screens/UIDialog.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void MainMenuNavButton::OnStarted() {
  if (button) button->AddListener({this, &MainMenuNavButton::OnButtonClick});
}

void MainMenuNavButton::OnButtonClick() {
  const Ref<UIDialog> dialog = findAndCloseDialog ? GetComponentInParent<UIDialog>() : nullptr;
  if (dialog && !dialog->CanClose()) return;
  GoToLocation(location);
  if (dialog) dialog->Close();
}

void MainMenuNavButton::GoToLocation(MainMenuModel::Tab tab) {
  if (mainMenuController && tab != MainMenuModel::Tab::None)
    coroutineRunner->StartCoroutine(mainMenuController->StartFlow(tab));
}

void MainMenuNavSocialButton::GoToLocation(MainMenuModel::Tab) {
  if (mainMenuController) coroutineRunner->StartCoroutine(mainMenuController->StartSocialFlow(socialTab));
}

}  // namespace lumaro
