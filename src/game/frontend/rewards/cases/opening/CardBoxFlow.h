#pragma once
#include "data/Ptr.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/ui/UIElement.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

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

// Shows the cards after a card box has opened. The cards fan out, each kind above its case. If there is a choice, the
// player makes it. Then the cards fly into their case.
class CardBoxFlow final : public UIElement {
 public:
  // Receives the chosen option, and for a wild card the chosen case.
  using MakeCardChoice = Callback<int, config::CaseTemplate*>;

  // Calls `makeCardChoice` at most once, and only if the player has a choice. Returns whether a case has been filled.
  Task<bool> Show(Ref<logic::GachaBoxTransactionStep> step, MakeCardChoice makeCardChoice);
  Task<> Leave();
  void ClearCardVisuals();

 private:
  void AddOption(const logic::GachaBoxTransactionStep& step, const vantor::model::CardAndCountTO& cards);
  Task<> DealCards();
  Task<int> WaitForChoice();
  Task<> Claim(Ptr<vantor::model::GachaBoxTO> gachaBox, int option, MakeCardChoice makeCardChoice);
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
  Ref<CurrencyTotalizerElement> starMilestoneElement;  // counts cards that stand for a currency
  std::vector<Ref<CardCaseSelectionVisualsElement>> options;
  int selectedOption = -1;

 public:
  using Self = CardBoxFlow;
  using Authored =
      Fields<UIElement, &Self::tempo, &Self::box, &Self::cardCaseSelectionVisualsPrefab, &Self::caseDisplayLabel,
             &Self::whole, &Self::wildCardCaseChoice, &Self::wishlistPrompt, &Self::starMilestoneElement>;
};

}  // namespace lumaro
