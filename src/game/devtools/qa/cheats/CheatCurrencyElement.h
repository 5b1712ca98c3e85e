#pragma once
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/ui/UIElement.h"
#include "model/config/shop.h"

namespace lumaro {

// A row of CheatCurrenciesScreen: a currency and the amount that the player will have.
class CheatCurrencyElement final : public UIElement {
 public:
  Ref<Label> CurrencyLabel;
  Ref<InputField> CurrencyValueInput;
  Ptr<config::CurrencyDefinition> CurrencyDefinition;

  using Authored = Fields<Component, &CheatCurrencyElement::CurrencyLabel, &CheatCurrencyElement::CurrencyValueInput>;
};

}  // namespace lumaro
