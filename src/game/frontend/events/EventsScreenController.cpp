#include "game/frontend/events/EventsScreenController.h"

#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/EventsScreenModel.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

Task<> EventsScreenController::ShowCoroutine(MenuTabRequest request) {
  if (active)
    co_return Logger::ErrorCh(
        "EventsFlow", 0, "EventsScreenController.StartFlow() called while previous flow was still active.");
  active = true;
  eventBus->Fire(SetMainMenuVisibilityEvent{true});
  ShowBars(false);
  screen = co_await screenManager->GetScreen<EventsScreen>();
  if (!screen) co_return;
  co_await screen->WaitUntilReady();  // it may still be closing
  if (!active || !screen->CanEnter()) co_return;
  screen->ShowRewardsIfPossible = request.ShowEventRewards;
  screen->Enter();
}

Task<> EventsScreenController::ShowAgain(MenuTabRequest request) {
  if (!screen || !request.ShowEventRewards) co_return;
  screen->ShowRewardsIfPossible = true;
  co_await screen->ShowNews();
}

void EventsScreenController::AllowedToShowBonusCardsVideoAdPopup(bool allowed) {
  eventsScreenModel->AllowedToShowBonusCardsVideoAdPopup = allowed;
}

void EventsScreenController::Shutdown() {
  active = false;
  ShowBars(true);
  if (screen) screen->Close();
}

void EventsScreenController::ShowBars(bool shown) {
  eventBus->Fire(SetCurrencyHUDVisibility{shown});
  eventBus->Fire(SetProfileElementVisibility{shown});
}

}  // namespace lumaro
