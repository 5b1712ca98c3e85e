#include "game/ui/badges/StarElements.h"

#include "core/collections/ListQueries.h"
#include "game/app/GameObjectUtils.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/game.h"
#include "model/config/scoring.h"

namespace lumaro {

void StarElement::Setup(bool active) {
  if (!States) return;
  States->SetEnabled(true);
  States->Setup();
  States->SetStateActive(ActiveState, active);
}

void StarElements::OnInjected() { SetActiveIfExists(starElementPrefab, false); }

void StarElements::Setup(int numberStarsToShow) {
  if (starElements.empty() && starElementPrefab) {
    int most = 0;
    for (const config::Grade& grade : gameConfig->Grades) most = std::max(most, grade.starsForAchievingGrade);
    while (static_cast<int>(starElements.size()) < most) {
      starElements.push_back(
          engineFactory->InstantiateFromPrefab(starElementPrefab, starElementPrefab->Owner()->Transform()->Parent()));
      starElements.back()->Owner()->SetActive(true);
    }
  }
  for (int i = 0; i < static_cast<int>(starElements.size()); ++i) starElements[i]->Setup(i < numberStarsToShow);
  SetAllActive(numberStarsToShow > 0, hideIfNoStars);
}

void StarElements::Setup(const config::Grade* grade) { Setup(grade ? grade->starsForAchievingGrade : 0); }

StarElement* StarElements::GetStar(int starIndex) const { return GetSafeClamped(starElements, starIndex).get(); }

}  // namespace lumaro
