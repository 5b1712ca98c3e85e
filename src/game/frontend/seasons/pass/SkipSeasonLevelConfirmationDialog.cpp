#include "game/frontend/seasons/pass/SkipSeasonLevelConfirmationDialog.h"

#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

void SkipSeasonLevelConfirmationDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  ActAtTap(*this, confirmButton, {this, [this] { RunToTheEnd(Confirm()); }});
}

Task<> SkipSeasonLevelConfirmationDialog::TransitionIn() {
  if (const auto bar = screenManager->Container().GetScreen<CurrencyHUD>())
    bar->RegisterTotalizer(currencyTotalizer.get());
  currencyTotalizer->InitialiseCurrencyValue();
  cost->Initialise(userSeasons->TryGetSkipLevelCost());
  return UIDialog::TransitionIn();
}

Task<> SkipSeasonLevelConfirmationDialog::TransitionOut() {
  co_await UIDialog::TransitionOut();
  if (const auto bar = screenManager->Container().GetScreen<CurrencyHUD>())
    bar->UnregisterTotalizer(currencyTotalizer.get());
}

// If the season has ended in the meantime, the level is not bought.
Task<> SkipSeasonLevelConfirmationDialog::Confirm() {
  if (userSeasons->ShouldChangeSeasonNow()) co_return Close();
  if (co_await seasonsFrontEnd->BuyLevel()) Close();
}

}  // namespace lumaro
