#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/shop.h"

namespace lumaro {

class CostElement;

// Adds an amount to one of the player's currencies, or sets it to zero.
class QAOverlayCurrencyElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;

 private:
  void HandleCurrencyChanged(int index);
  void AddCurrency(int amount);
  void ResetCurrency();
  bool CanBeReset() const;

  Inject<logic::UserCurrencies> userCurrencies;
  Inject<config::LiveOpsTotaliserEventSettings> totaliserSettings{optional};

  std::vector<int> amounts = {1, 10, 100, 1000, 10000, 100000};  // there is one button for each amount

  std::vector<Ptr<config::CurrencyDefinition>> currencies;  // in the order of the list
  Ptr<config::CurrencyDefinition> activeCurrency;           // null when there are no currencies
  Ref<Dropdown> currencyDropdown;
  Ref<CostElement> currencyElement;
  Ref<UIButton> resetButton;

 public:
  using Authored = Fields<QAOverlayElement, &QAOverlayCurrencyElement::amounts>;
};

}  // namespace lumaro
