#include "game/frontend/navigation/TabFlow.h"

#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

bool TabFlow::Begin(const char* logChannel, const char* controller, bool showsTabs) {
  if (std::exchange(active, true)) {
    Logger::ErrorCh(logChannel, 0, Concat(controller, ".StartFlow() called while previous flow was still active."));
    return false;
  }
  eventBus->Fire(SetCurrencyHUDVisibility{false});
  eventBus->Fire(SetMainMenuVisibilityEvent{showsTabs});
  eventBus->Fire(SetProfileElementVisibility{false});
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::Default});
  return true;
}

Task<> TabFlow::Enter(Ref<UIAnimationScreen> loaded) {
  screen = loaded;
  co_await screen->WaitUntilReady();
  if (active && screen->CanEnter()) screen->Enter();
}

void TabFlow::Shutdown() {
  active = false;
  eventBus->Fire(SetCurrencyHUDVisibility{true});
  eventBus->Fire(SetProfileElementVisibility{true});
  if (screen) coroutineRunner->StartCoroutine(Leave());
}

Task<> TabFlow::Leave() {
  co_await screen->WaitUntilReady();
  if (!active && screen->CanClose()) screen->Close();
}

}  // namespace lumaro
