#include "game/frontend/profile/naming/CreateProfileScreen.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"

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

Task<> CreateProfileScreen::TransitionIn() {
  const auto& screens = screenManager->Container();
  const auto currencies = screens.GetScreen<CurrencyHUD>();
  const auto player = screens.GetScreen<CurrencyHUDProfileElement>();
  hidesCurrencies = currencies && currencies->IsVisible();
  hidesPlayer = player && player->IsVisible();
  if (hidesCurrencies) eventBus->Fire(SetCurrencyHUDVisibility{false});
  if (hidesPlayer) eventBus->Fire(SetProfileElementVisibility{false});
  return NameEntryDialog::TransitionIn();
}

Task<> CreateProfileScreen::TransitionOut() {
  co_await NameEntryDialog::TransitionOut();
  controller->End();
  if (hidesCurrencies) eventBus->Fire(SetCurrencyHUDVisibility{true});
  if (hidesPlayer) eventBus->Fire(SetProfileElementVisibility{true});
  const bool wasTheFirstFlow = mainMenuModel->ActiveTab() == MainMenuModel::Tab::None;
  if (wasTheFirstFlow) RunToTheEnd(mainMenuController->StartPlaySongFlow());
}

}  // namespace lumaro
