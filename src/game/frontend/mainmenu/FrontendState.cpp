#include "game/frontend/mainmenu/FrontendState.h"

#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/profile/CreateProfileScreenController.h"
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

Task<> FrontendState::SwitchToFlowCoroutine(FlowType type) {
  switch (type) {
    case FlowType::Main: return mainMenu->StartPlaySongFlow();
    case FlowType::CreateProfile: return createProfile->ShowCoroutine();
    case FlowType::Events: return mainMenu->StartEventsFlow();
    case FlowType::None: break;
  }
  return {};
}

Task<> FrontendState::CleanupFrontend() {
  mainMenu->EndCurrentFlows();
  co_await screens->CloseAndDisableAllScreens();
}

}  // namespace lumaro
