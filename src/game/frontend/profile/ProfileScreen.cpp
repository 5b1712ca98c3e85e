#include "game/frontend/profile/ProfileScreen.h"

#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/frontend/profile/stats/ProfileStatsDataProvider.h"
#include "game/frontend/profile/stats/ProfileStatsElement.h"
#include "game/ui/buttons/UIButton.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void ProfileScreen::OnInjected() {
  UIDialog::OnInjected();
  for (const Ref<UIButton>& button : closeButtons) button->AddListener({this, [this] { Close(); }});
  customiseButton->AddListener({this, [this] {
                                  Close();
                                  coroutineRunner->StartCoroutine(mainMenu->StartCustomisationsFlow());
                                }});
}

void ProfileScreen::RefreshGlobalRank() { statsUi->RefreshGlobalRanks(); }

Task<> ProfileScreen::TransitionIn() {
  SendAudioTrigger(gameConfig->Audio->UIOverlayProfileAppear());
  statsUi->Setup(profileDataProvider->UserStatsData());
  return UIDialog::TransitionIn();
}

Task<> ProfileScreen::TransitionOut() {
  SendAudioTrigger(gameConfig->Audio->UIOverlayProfileDisappear());
  return UIDialog::TransitionOut();
}

void ProfileButton::OnInjected() {
  if (controller) button->AddListener({controller.get(), &ProfileScreenController::Show});
}

}  // namespace lumaro
