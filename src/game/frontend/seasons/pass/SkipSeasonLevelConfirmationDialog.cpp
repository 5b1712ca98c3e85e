#include "game/frontend/seasons/pass/SkipSeasonLevelConfirmationDialog.h"

#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/vantor.model.h"

namespace lumaro {

void SkipSeasonLevelConfirmationDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
  confirmButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(Confirm()); }});
}

Task<> SkipSeasonLevelConfirmationDialog::Ask() {
  const Ref<CurrencyHUD> bar = co_await screenManager->GetScreen<CurrencyHUD>();
  bar->RegisterTotalizer(currencyTotalizer.get());
  currencyTotalizer->InitialiseCurrencyValue();
  cost->Initialise(userSeasons->TryGetSkipLevelCost());
  co_await ShowUntilClosed(this);
  bar->UnregisterTotalizer(currencyTotalizer.get());
}

Task<> SkipSeasonLevelConfirmationDialog::Confirm() {
  if (co_await seasonsFrontEnd->BuyLevel()) Close();
}

}  // namespace lumaro
