#include "game/frontend/seasons/panel/Season_PremiumPassElement.h"

#include "game/ui/widgets/TimeElement.h"
#include "model/config/game.h"

namespace lumaro {

void Season_PremiumPassElement::Setup(logic::LiveOpsSeasonTemplate* forSeason) {
  if (IsSetUpFor(forSeason)) {
    if (loadedElement) loadedElement->TryRefresh();
    return;
  }
  if (forSeason && timeLeft) lumaro::SeasonElement::ShowTimeLeft(*timeLeft, *forSeason, *gameConfig->SeasonSettings);
  loadedElement = nullptr;
  Load(forSeason, gameConfig->SeasonSettings->premiumPassVisualsPrefab());
}

SeasonElement* Season_PremiumPassElement::SeasonElement() const { return loadedElement.get(); }

Ref<SceneObject> Season_PremiumPassElement::PrefabFor(const Ref<SceneObject>& loaded) {
  return overrideSeasonElementPrefab ? overrideSeasonElementPrefab->Owner() : loaded;
}

bool Season_PremiumPassElement::OnPlaced(SceneObject& copy) {
  loadedElement = copy.GetComponent<lumaro::SeasonElement>();
  if (!loadedElement) return false;
  if (overrideSeasonElementPrefab) {
    copy.SetActive(true);
    overrideSeasonElementPrefab->Owner()->SetActive(false);
  }
  loadedElement->TryRefresh();
  if (OnLoaded) OnLoaded();
  return true;
}

}  // namespace lumaro
