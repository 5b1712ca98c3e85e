#include "game/frontend/rewards/cases/opening/WildCardCaseChoice.h"

#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/random/VexorRandom.h"

namespace lumaro {

// If no case has a song that can be won now, the cards wait for the songs of the next venue.
std::vector<config::CaseTemplate*> WildCardCaseChoice::FindCasesWithSongs(const config::CardTemplate& card) {
  std::vector<config::CaseTemplate*> cases = card.CaseChoices();
  std::erase_if(cases, [this](const config::CaseTemplate* which) { return casesSystem->HasGivenItsLastSong(which); });
  std::vector<config::CaseTemplate*> now = cases;
  std::erase_if(now, [this](const config::CaseTemplate* which) { return !casesSystem->CanGetMoreCasesOfType(which); });
  return now.empty() ? cases : now;
}

Task<Ptr<config::CaseTemplate>> WildCardCaseChoice::Choose(Ptr<vantor::model::CardAndCountTO> cards, int seed) {
  std::vector<config::CaseTemplate*> cases = FindCasesWithSongs(*cards->card());
  if (cases.empty()) co_return nullptr;
  if (cases.size() == 1) co_return cases.front();
  if (cases.size() > WildCardCaseCountCap) {
    logic::VexorRandom random(seed);
    logic::ShuffleStable(cases, random);
    cases.resize(WildCardCaseCountCap);
  }

  Completion<> picked;
  std::vector<Ref<SceneObject>> spawnedCaseOptions;
  for (config::CaseTemplate* which : cases) {
    auto* option =
        engineFactory->InstantiateFromPrefab(caseOptionButtonPrefab, caseOptionButtonPrefab->Placement()->Parent());
    option->Owner()->SetActive(true);
    option->Setup(*which, cards->count);
    option->GetComponent<UIButton>()->AddListener(
        {this, [this, picked, which = Ptr(which)]() mutable {
           if (!picked.Done()) selectedWildcardCase = which;
           picked.Set();
         }});
    spawnedCaseOptions.push_back(option->Owner());
  }
  Owner()->SetActive(true);
  co_await tempo->WaitForPlayer(picked);
  Owner()->SetActive(false);
  for (const Ref<SceneObject>& option : spawnedCaseOptions) Destroy(option);
  co_return selectedWildcardCase;
}

}  // namespace lumaro
