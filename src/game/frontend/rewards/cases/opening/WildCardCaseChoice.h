#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class CaseOpeningSequenceCaseElement;
class EngineFactory;
class OpeningTempo;
namespace logic {
class CasesSystem;
}

// Lets the player choose the case that wild cards go into. The same box always offers the same cases.
class WildCardCaseChoice final : public UIElement {
 public:
  static constexpr std::size_t WildCardCaseCountCap = 6;
  // Returns null if no case can take the cards.
  Task<Ptr<config::CaseTemplate>> Choose(Ptr<vantor::model::CardAndCountTO> cards, int seed);

 private:
  std::vector<config::CaseTemplate*> FindCasesWithSongs(const config::CardTemplate& card);

  Inject<EngineFactory> engineFactory;
  Inject<logic::CasesSystem> casesSystem;
  Ref<OpeningTempo> tempo;
  Ref<CaseOpeningSequenceCaseElement> caseOptionButtonPrefab;
  Ptr<config::CaseTemplate> selectedWildcardCase;

 public:
  using Authored = Fields<UIElement, &WildCardCaseChoice::tempo, &WildCardCaseChoice::caseOptionButtonPrefab>;
};

}  // namespace lumaro
