#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro::logic {
class CurrencyTransactionStep;
template <class TStep> struct TransactionStepUnseenEvent;
}  // namespace lumaro::logic

namespace lumaro {

class CostElementState;
class CurrencyElement;
class SwayLangTranslator;
class Words;

using CurrencyChangedEvent = logic::TransactionStepUnseenEvent<logic::CurrencyTransactionStep>;

// Shows an amount of a currency. The widgets `Cost`, `CostChip` and `PriceButton` use it. A price also shows whether
// the player can afford it, and updates when their balance changes.
class CostElement final : public UIElement {
 public:
  void Initialise(Ptr<vantor::model::CurrencyAmountTO> price);
  // Names both, if they differ. If `usualAmount` is 0, there is no usual price.
  void Initialise(Ptr<vantor::model::CurrencyAmountTO> price, int usualAmount);
  // Shows only an amount, not a price that may be too high.
  void Initialise(const config::CurrencyDefinition* currency, int val);
  void Initialise(const config::CurrencyRewardTemplate& currencyReward);
  void SetAsFree();
  void SetHighlightIfCantAfford(bool highlight) { highlightIfCantAfford = highlight; }
  void SetLoc(SwayLangTranslator& loc);            // replaces the number
  void SetLocalisedPrice(std::string_view price);  // for prices in money, in the format of the store

  const Ptr<vantor::model::CurrencyAmountTO>& currencyAmountTO() const { return cost; }
  bool CantAfford() const { return cantAfford; }
  RectTransform* currencyIconRect() const;  // flying coins start here

  CostElement();
  ~CostElement() override;
  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void SetAmount(const config::CurrencyDefinition* currency, int val);
  std::string TextOf(const config::CurrencyDefinition* currency, int val) const;
  void UpdateState();

  Inject<logic::UserCurrencies> currencies{optional};
  Inject<Signal<CurrencyChangedEvent>> currencyChangedSignal{optional};
  Ref<CurrencyElement> currencyElement;
  Ref<Words> currencyText;  // red when the player cannot afford the price, unless a button shows that
  Ref<CostElementState> state;
  Ref<SceneObject> freeMarker;
  bool highlightIfCantAfford = true, addCurrencyName = false;
  std::string translationId;  // the text with [amount], [currencyName] and [currencySprite]
  Ptr<vantor::model::CurrencyAmountTO> cost;
  bool cantAfford = false, hasBalanceChanged = false;

 public:
  using Authored =
      Fields<Component, &CostElement::currencyElement, &CostElement::currencyText, &CostElement::state,
             &CostElement::freeMarker, &CostElement::highlightIfCantAfford, &CostElement::addCurrencyName,
             &CostElement::translationId>;
};

}  // namespace lumaro
