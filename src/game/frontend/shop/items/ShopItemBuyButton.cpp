#include "game/frontend/shop/items/ShopItemBuyButton.h"

#include "game/text/SwayLang.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/ShopFlags.h"

namespace lumaro {

static constexpr float kSpinDegreesPerSecond = -300;

// A price that is too high for the player is marked only if the player can get more gems here.
void ShopItemBuyButton::OnInjected() {
  GetComponent<CostElement>()->SetHighlightIfCantAfford(
      logic::ShopFlags(*featureFlags).CanPurchaseMoreGemsFromBundlesPopup());
}

void ShopItemBuyButton::OnEnabled() {
  if (spinner->Owner()->ActiveSelf()) StartCoroutine(Spin());
}

void ShopItemBuyButton::SetLoadingSpinner(bool shown) {
  GetComponent<UIButton>()->SetLoadingSpinner(shown);
  spinner->Owner()->SetActive(shown);
  StopAllCoroutines();
  if (shown && ActiveAndEnabled()) StartCoroutine(Spin());
}

Task<> ShopItemBuyButton::Spin() {
  for (float degrees = 0;; degrees += kSpinDegreesPerSecond * FrameClock::Current().DeltaTime()) {
    spinner->SetLocalRotation(Quat::Euler({0, 0, degrees}));
    co_await NextFrame();
  }
}

void ShopItemBuyButton::SetStorePrice(const std::string& localisedPrice) {
  const bool isPriceOnly = offerTextId.empty() || localisedPrice.empty();
  GetComponent<CostElement>()->SetLocalisedPrice(
      isPriceOnly ? localisedPrice : SwayLang::GetTranslator(offerTextId).Bind("price", localisedPrice).ToString());
  SetLoadingSpinner(localisedPrice.empty());
  SetInteractable(!localisedPrice.empty());
}

void ShopItemBuyButton::SetCost(const Ptr<vantor::model::CurrencyAmountTO>& cost, int usualAmount) {
  SetLoadingSpinner(false);
  const int amount = cost && cost->currency() ? cost->amount : 0;
  if (amount > 0) GetComponent<CostElement>()->Initialise(cost, usualAmount);
  else GetComponent<CostElement>()->SetAsFree();
  SetInteractable(true);
}

void ShopItemBuyButton::SetInteractable(bool interactable) { GetComponent<UIButton>()->SetInteractable(interactable); }
void ShopItemBuyButton::AddListener(const Callback<>& action) { GetComponent<UIButton>()->AddListener(action); }

}  // namespace lumaro
