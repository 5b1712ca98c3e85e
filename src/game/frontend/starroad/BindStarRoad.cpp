#include "game/frontend/starroad/BindStarRoad.h"

#include "game/frontend/FrontendContextScreens.h"
#include "game/frontend/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/starroad/StarMilestonesHomescreenElement.h"
#include "game/frontend/starroad/StarMilestonesScreen.h"
#include "game/frontend/starroad/StarMilestonesScreenVenueRewardFlow.h"
#include "game/frontend/starroad/VenueElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenListElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenVenueSubElement.h"

namespace lumaro {

void BindStarRoad(DiContainer& frontend) {
  frontend.Bind<Signal<StarMilestoneClaimedEvent>>();
  frontend.Bind<StarMilestonesScreenController>();
}

void RegisterStarRoadComponents() {
  RegisterComponents<StarMilestonesHomescreenElement, StarMilestonesScreen, StarMilestonesScreenVenueRewardFlow,
                     StarMilestoneVenueInfoDialog>();
  RegisterComponents<StarMilestonesScreenListElement, StarMilestonesScreenElement, StarMilestonesScreenSubElement,
                     StarMilestonesScreenVenueSubElement, VenueElement>();
}

void FrontendContextScreens::DefineStarRoadScreens() {
  // The road lies below the boxes that are opened from it.
  Define<StarMilestonesScreen>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 1, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<StarMilestoneVenueInfoDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 16, .CreationType = ScreenCreationType::CreateOnDemand});
}

}  // namespace lumaro
