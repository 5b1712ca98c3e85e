#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro::logic {
class CurrencyTransactionStep;
template <class TStep> struct TransactionStepUnseenEvent;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyElement;
class SwayLangTranslator;
class Words;

using CurrencyChangedEvent = logic::TransactionStepUnseenEvent<logic::CurrencyTransactionStep>;

// An amount of a currency on the face of its widget: `Cost`, `CostChip` or `PriceButton`. A price also shows whether
// the player can pay it, and follows the balance.
class CostElement final : public UIElement {
 public:
  void Initialise(Ptr<logic::model::CurrencyAmountTO> price);
  void Initialise(const config::CurrencyDefinition* currency, int val);  // only an amount: never too dear
  void Initialise(const config::CurrencyRewardTemplate& currencyReward);
  void SetAsFree();
  void SetHighlightIfCantAfford(bool highlight) { highlightIfCantAfford = highlight; }
  void SetLoc(SwayLangTranslator& loc);            // in place of the number
  void SetLocalisedPrice(std::string_view price);  // real money, as the store writes it

  const Ptr<logic::model::CurrencyAmountTO>& currencyAmountTO() const { return cost; }
  bool CantAfford() const { return cantAfford; }
  RectTransform* currencyIconRect() const;  // where flights start

  CostElement();
  ~CostElement() override;
  void OnInjected() override;

 private:
  void SetAmount(const config::CurrencyDefinition* currency, int val);
  std::string TextOf(const config::CurrencyDefinition* currency, int val) const;
  void UpdateState();

  Inject<logic::UserCurrencies> currencies{optional};
  Inject<Signal<CurrencyChangedEvent>> currencyChangedSignal{optional};
  Ref<CurrencyElement> currencyElement;
  Ref<Words> currencyText;  // turns red where there is no button to look switched off
  Ref<SceneObject> freeMarker;
  bool highlightIfCantAfford = true, addCurrencyName = false;
  std::string translationId;  // with [amount], [currencyName], [currencySprite]
  Ptr<logic::model::CurrencyAmountTO> cost;
  bool cantAfford = false;

 public:
  using Authored =
      Fields<Component, &CostElement::currencyElement, &CostElement::currencyText, &CostElement::freeMarker,
             &CostElement::highlightIfCantAfford, &CostElement::addCurrencyName, &CostElement::translationId>;
};

}  // namespace lumaro
