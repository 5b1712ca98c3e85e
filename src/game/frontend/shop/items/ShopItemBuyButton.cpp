#include "game/frontend/shop/items/ShopItemBuyButton.h"

#include "game/text/Lang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/theme/Price.h"

namespace lumaro {

void ShopItemBuyButton::SetStorePrice(const std::string& localisedPrice) {
  GetComponent<CostElement>()->SetLocalisedPrice(localisedPrice.empty() ? "…" : localisedPrice);
  SetInteractable(!localisedPrice.empty());
}

void ShopItemBuyButton::SetCost(const Ptr<logic::model::CurrencyAmountTO>& cost, int usualAmount) {
  const int amount = cost && cost->currency() ? cost->amount : 0;
  if (amount > 0) GetComponent<CostElement>()->Initialise(cost);
  else GetComponent<CostElement>()->SetAsFree();
  GetComponent<Price>()->SetOffer(
      amount > 0 && usualAmount > amount ? Lang::Number(usualAmount).ToString() : "", /*saving=*/"");
  SetInteractable(true);
}

void ShopItemBuyButton::SetInteractable(bool interactable) { GetComponent<UIButton>()->SetInteractable(interactable); }
void ShopItemBuyButton::AddListener(const Callback<>& action) { GetComponent<UIButton>()->AddListener(action); }

}  // namespace lumaro
