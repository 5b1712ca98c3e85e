#pragma once
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"
#include "logic/Names.h"
#include "model/vantor.model.h"

namespace lumaro {

// The button of a shop item, beside the CostElement of its widget: a price in the store's words, in the game's money,
// or none.
class ShopItemBuyButton final : public UIElement {
 public:
  void SetStorePrice(const std::string& localisedPrice);  // empty: the store has not told yet, and it cannot be pressed
  // None or 0: free. A usual amount that is higher is struck out.
  void SetCost(const Ptr<logic::model::CurrencyAmountTO>& cost, int usualAmount = 0);
  void SetInteractable(bool interactable);
  void AddListener(const Callback<>& action);

  using Authored = Fields<Component>;
};

}  // namespace lumaro
