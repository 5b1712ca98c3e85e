#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/currency/CurrencyElement.h"

namespace lumaro {

// Shows a currency that the player may win, without an amount.
class PossibleRewardElement final : public UIElement {
 public:
  void Setup(config::CurrencyDefinition* currencyDef) { currencyElement->Setup(currencyDef); }

 private:
  Ref<CurrencyElement> currencyElement;

 public:
  using Authored = Fields<UIElement, &PossibleRewardElement::currencyElement>;
};

}  // namespace lumaro
