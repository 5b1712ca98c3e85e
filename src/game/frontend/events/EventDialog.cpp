#include "game/frontend/events/EventDialog.h"

#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void EventDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
}

void EventDialog::SetEvent(logic::LiveOpsEvent& event) {
  baseEvent = &event;
  if (header) header->Setup(event);
  CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>();
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) {
    counter->InitialiseCurrencyValue();
    if (bar) bar->RegisterTotalizer(counter.get());
  }
}

void EventDialog::ShowCloseButtons(bool shown) {
  for (const Ref<UIButton>& button : closeButtons) button->Owner()->SetActive(shown);
}

Task<> EventDialog::ShowOnce() {
  SetDestroyOnTransitionOut(true);
  return ShowUntilClosed(this);
}

bool EventDialog::IsOutOfTime() const { return baseEvent && baseEvent->CanEndEventNow(); }

void EventDialog::OnUpdate() {
  if (CanClose() && IsOutOfTime()) Close();
}

void EventDialog::Close(Callback<> onComplete) {
  if (CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>())
    for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) bar->UnregisterTotalizer(counter.get());
  UIDialog::Close(std::move(onComplete));
}

}  // namespace lumaro
