#include "game/frontend/mainmenu/MainMenuController.h"

#include "game/startup/SceneContextEvents.h"
#include "game/ui/ContextScreens.h"

namespace lumaro {

void MainMenuController::OnInjected() {
  contextDisabled->Add({this, [this](ContextDisabledEvent) {
    model->AnimateInFromSongShown = false;
    model->SetActiveTab(MainMenuModel::Tab::None);  // whoever comes back enters a flow anew
  }});
}

Task<> MainMenuController::SwitchToFlowCoroutine(FlowType type) {
  if (type == FlowType::Main) co_await StartPlaySongFlow();
}

Task<> MainMenuController::StartPlaySongFlow(bool forced, PlaySongTransitionInType transitionInType) {
  if (!forced && (playSong->Active() || model->ActiveTab() == MainMenuModel::Tab::Main)) co_return;
  EndCurrentFlows();
  model->SetActiveTab(MainMenuModel::Tab::Main);
  if (!playSong->ShowSilently) eventBus->Fire(MainMenuControllerStateChangedEvent{MainMenuState::PlaySong});
  co_await playSong->ShowCoroutine(transitionInType);
}

Task<> MainMenuController::CleanupFrontend() {
  EndCurrentFlows();
  co_await screens->CloseAndDisableAllScreens();
}

void MainMenuController::EndCurrentFlows() {
  if (playSong->Active()) playSong->Shutdown();
}

}  // namespace lumaro
