#pragma once
#include "data/Ptr.h"
#include "game/frontend/rewards/TransactionSteps.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class CurrencyTotalizerElement;
class CardCaseSelectionVisualsElement;
class EngineFactory;
class GachaBoxOpeningSequence;
class OpeningTempo;
class SwayText;
class WildCardCaseChoice;
class WishlistPrompt;
namespace logic {
class CasesSystem;
}

// What follows when a box of cards has burst open. The cards fan out, each kind over its case; the player chooses where
// there is something to choose; they fly into their case.
class CardBoxFlow final : public UIElement {
 public:
  using MakeCardChoice = Callback<int, config::CaseTemplate*>;  // which option; the case for a wild card

  // The choice is made once at most, and only where the rules wait for one. True: a case has been filled.
  Task<bool> Show(Ref<logic::GachaBoxTransactionStep> step, MakeCardChoice makeCardChoice);
  Task<> Leave();
  void ClearCardVisuals();

 private:
  void AddOption(const logic::GachaBoxTransactionStep& step, const logic::model::CardAndCountTO& cards);
  Task<> DealCards();
  Task<int> WaitForChoice();
  Task<> Claim(Ptr<logic::model::GachaBoxTO> gachaBox, int option, MakeCardChoice makeCardChoice);
  void SetCaseDisplayCount(int count);
  void AnimateStarMilestoneElementIn();
  void AnimateStarMilestoneElementOut();

  Inject<EngineFactory> engineFactory;
  Inject<logic::CasesSystem> casesSystem;
  Ref<OpeningTempo> tempo;
  Ref<GachaBoxOpeningSequence> box;
  Ref<CardCaseSelectionVisualsElement> cardCaseSelectionVisualsPrefab;
  Ref<SwayText> caseDisplayLabel;
  Ref<CanvasGroup> whole;
  Ref<WildCardCaseChoice> wildCardCaseChoice;
  Ref<WishlistPrompt> wishlistPrompt;
  Ref<CurrencyTotalizerElement> starMilestoneElement;  // takes the cards that are a currency
  std::vector<Ref<CardCaseSelectionVisualsElement>> options;
  int selectedOption = -1;

 public:
  using Self = CardBoxFlow;
  using Authored =
      Fields<UIElement, &Self::tempo, &Self::box, &Self::cardCaseSelectionVisualsPrefab, &Self::caseDisplayLabel,
             &Self::whole, &Self::wildCardCaseChoice, &Self::wishlistPrompt, &Self::starMilestoneElement>;
};

}  // namespace lumaro
