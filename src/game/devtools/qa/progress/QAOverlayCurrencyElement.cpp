#include "game/devtools/qa/progress/QAOverlayCurrencyElement.h"

#include "core/collections/ListQueries.h"
#include "game/ui/currency/CostElement.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/events.h"

namespace lumaro {

void QAOverlayCurrencyElement::Build(PanelRows rows) {
  rows.Heading("Currency");
  currencyDropdown = rows.Choice();
  currencyElement = rows.Widget("Cost")->GetComponent<CostElement>();
  std::vector<PanelRows::NamedAction> buttons;
  for (const int amount : amounts)
    buttons.push_back({Concat("+", amount), {this, [this, amount] { AddCurrency(amount); }}});
  rows.Buttons(buttons);
  resetButton = rows.Button("Empty it", {this, &QAOverlayCurrencyElement::ResetCurrency});

  std::vector<std::string> names;
  for (config::CurrencyDefinition& currency : gameConfig->Currencies) {
    if (currency.deprecated) continue;
    currencies.emplace_back(&currency);
    names.push_back(currency.idLabel);
  }
  ShowOptions(*currencyDropdown, std::move(names));
  currencyDropdown->OnValueChanged.Add(this, &QAOverlayCurrencyElement::HandleCurrencyChanged);
  activeCurrency = GetSafe(currencies, 0);
}

void QAOverlayCurrencyElement::HandleCurrencyChanged(int index) {
  activeCurrency = GetSafe(currencies, index);
  Refresh();
}

void QAOverlayCurrencyElement::Refresh() {
  currencyElement->Owner()->SetActive(bool(activeCurrency));
  if (activeCurrency)
    currencyElement->Initialise(activeCurrency.get(), userCurrencies->GetActualValue(activeCurrency.get()));
  resetButton->SetInteractable(activeCurrency && CanBeReset());
}

bool QAOverlayCurrencyElement::CanBeReset() const {
  const config::CommonCurrencies& common = *gameConfig->CommonCurrencies;
  return activeCurrency == common.HardCurrency() || activeCurrency == common.LeaderboardEventTokenCurrency() ||
         (totaliserSettings && activeCurrency == totaliserSettings->boostersCurrency());
}

void QAOverlayCurrencyElement::AddCurrency(int amount) {
  if (!activeCurrency) return;
  Cheat(CheatType::Currency, amount, 0, {}, activeCurrency->id);
  Refresh();
}

void QAOverlayCurrencyElement::ResetCurrency() {
  const int amount = activeCurrency ? userCurrencies->GetActualValue(activeCurrency.get()) : 0;
  if (amount >= 1) AddCurrency(-amount);
}

}  // namespace lumaro
