#include "game/frontend/boxslots/dialogs/DialogTotalizer.h"

#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void DialogTotalizer::RegisterCurrencyHud() {
  if (bar || !screenManager) return;
  auto* counter = GetComponent<CurrencyTotalizerElement>();
  counter->InitialiseCurrencyValue();
  bar = screenManager->Container().GetScreen<CurrencyHUD>();
  if (bar) bar->RegisterTotalizer(counter);
}

void DialogTotalizer::UnregisterCurrencyHud() {
  if (bar) std::exchange(bar, nullptr)->UnregisterTotalizer(GetComponent<CurrencyTotalizerElement>());
}

}  // namespace lumaro
