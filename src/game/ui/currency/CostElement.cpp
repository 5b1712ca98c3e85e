#include "game/ui/currency/CostElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/text/SwayLang.h"
#include "game/ui/currency/CostElementState.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Price.h"
#include "game/ui/widgets/Words.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/rewards.h"

namespace lumaro {

CostElement::CostElement() = default;
CostElement::~CostElement() = default;

void CostElement::OnInjected() {
  if (currencyChangedSignal) {
    AutoSignalDetach::Add(
        *currencyChangedSignal, {this, [this](const CurrencyChangedEvent&) { hasBalanceChanged = true; }}, *this);
    // Keeps the listener in the pool, because a row of a list is injected only once.
    AutoSignalDetach::Get(*this).RemoveOnPoolSleep = false;
  }
  UpdateState();
}

// While a dialog closes after a purchase, its price stays as it was, even if the player cannot pay it once more.
void CostElement::OnLateUpdate() {
  if (!hasBalanceChanged) return;
  const UIScreen* screen = GetComponentInParent<UIScreen>();
  if (screen && screen->State() == ScreenState::TransitioningOut) return;
  hasBalanceChanged = false;
  UpdateState();
}

void CostElement::Initialise(Ptr<vantor::model::CurrencyAmountTO> price) {
  if (!price) return SetAsFree();
  cost = std::move(price);
  SetAmount(cost->currency(), cost->amount);
}

void CostElement::Initialise(Ptr<vantor::model::CurrencyAmountTO> price, int usualAmount) {
  Initialise(price);
  if (price && usualAmount > 0 && price->amount != usualAmount)
    SetLoc(SwayLang::GetTranslator("songleaderboard-discounted-price-cost")
               .Bind("oldcost", usualAmount)
               .Bind("cost", price->amount));
}

void CostElement::Initialise(const config::CurrencyDefinition* currency, int val) {
  cost = nullptr;
  SetAmount(currency, val);
}

void CostElement::Initialise(const config::CurrencyRewardTemplate& currencyReward) {
  Initialise(currencyReward.Currency(), currencyReward.Amount);
}

void CostElement::SetAsFree() { SetLocalisedPrice(Lang::Tran("currency-free")); }

void CostElement::SetLocalisedPrice(std::string_view price) {
  cost = nullptr;
  currencyElement->ShowIcon(false);
  GetComponent<Face>()->SetText(price);
  UpdateState();
}

void CostElement::SetLoc(SwayLangTranslator& loc) { GetComponent<Face>()->SetText(loc.ToString()); }

RectTransform* CostElement::currencyIconRect() const { return currencyElement->IconTransform(); }

void CostElement::SetAmount(const config::CurrencyDefinition* currency, int val) {
  GetComponent<Face>()->SetText(TextOf(currency, val));
  currencyElement->Setup(currency);
  currencyElement->ShowIcon(currency != nullptr);
  UpdateState();
}

std::string CostElement::TextOf(const config::CurrencyDefinition* currency, int val) const {
  if (!currency || (translationId.empty() && !addCurrencyName)) return Lang::Number(val).ToString();
  return SwayLang::GetTranslator(translationId.empty() ? "amount-with-currency-name" : translationId)
      .Bind("amount", val)
      .Bind("currencyName", static_cast<const Translation*>(currency->NameLoc()))
      .Bind("currencySprite", currency->SpriteIndex)
      .ToString();
}

void CostElement::UpdateState() {
  if (freeMarker) freeMarker->SetActive(cost && cost->amount == 0);
  const bool tooDear = highlightIfCantAfford && currencies && !currencies->CanAfford(cost.get());
  if (state) {
    const bool showsPrice = cost && highlightIfCantAfford;
    state->SetStateActive(CostElementLook::CanAfford, showsPrice && !tooDear);
    state->SetStateActive(CostElementLook::CantAfford, showsPrice && tooDear);
  }
  if (std::exchange(cantAfford, tooDear) == tooDear) return;
  if (auto* price = GetComponent<Price>()) price->SetTooDear(tooDear);
  if (currencyText) currencyText->SetInk(tooDear ? Ink::Bad : Ink::Chalk);
}

}  // namespace lumaro
