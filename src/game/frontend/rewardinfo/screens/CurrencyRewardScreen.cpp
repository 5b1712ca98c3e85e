#include "game/frontend/rewardinfo/screens/CurrencyRewardScreen.h"

#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/shop.h"

namespace lumaro {

static constexpr float kBeforeWhatFollows = 0.1f;  // seconds to wait before closing

void CurrencyRewardScreen::ShowSteps() {
  currencyTransactionStep = As<logic::CurrencyTransactionStep>(SingleStep());
  config::CurrencyDefinition* currency = currencyTransactionStep ? currencyTransactionStep->Currency() : nullptr;
  if (!currency) return;
  dialogTitle->SetLoc(
      SwayLang::GetTranslator("currency-reward-screen-currency-received").Bind("currencyName", currency->NameLoc()));
  amountLabel->SetLoc(currencyTransactionStep->AmountGained());
  currencyImage->Setup(currency);
}

// The screen fades while the money flies, because it covers the bar.
Task<> CurrencyRewardScreen::TransitionOut() {
  const TaskHandle fading = RunToTheEnd(BaseRewardScreen::TransitionOut());
  if (currencyTransactionStep)
    co_await currencyCollector->ShowCurrencies(
        As<RectTransform>(currencyImage->Placement()), {currencyTransactionStep});
  co_await fading;
  co_await Wait(kBeforeWhatFollows);
}

}  // namespace lumaro
