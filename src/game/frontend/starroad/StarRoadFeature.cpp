/*
 * Wires the star road into the front end in three steps: the claim signal and the controller go
 * into the container, the scene components are registered by type, and the two dialogs are defined
 * to be created on demand. The controller requests those dialogs by type, so one that is not
 * defined here could not be opened through it.
 */
#include "game/frontend/starroad/StarRoadFeature.h"

#include "game/frontend/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/starroad/StarMilestonesHomescreenElement.h"
#include "game/frontend/starroad/StarMilestonesScreen.h"
#include "game/frontend/starroad/StarMilestonesScreenVenueRewardFlow.h"
#include "game/frontend/starroad/VenueElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenListElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void StarRoadFeature::BindFrontend(DiContainer& frontend) {
  // Bound once and shared: the controller dispatches this signal, and the home screen element
  // injects the same one.
  frontend.Bind<Signal<StarMilestoneClaimedEvent>>();
  frontend.Bind<StarMilestonesScreenController>();
}

void StarRoadFeature::RegisterTypes() {
  RegisterComponents<StarMilestonesHomescreenElement, StarMilestonesScreen, StarMilestonesScreenVenueRewardFlow,
                     StarMilestoneVenueInfoDialog>();
  RegisterComponents<StarMilestonesScreenListElement, StarMilestonesScreenElement, StarMilestonesScreenSubElement,
                     StarMilestonesScreenVenueSubElement, VenueElement>();
}

void StarRoadFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  // The road lies below the boxes that are opened from it.
  screens.DefineOnDemand<StarMilestonesScreen>(ScreenLayer::Dialog, 1);
  // Shares the road's layer but has the higher order, 16 against 1, because it is opened from the
  // road and must lie in front of it.
  screens.DefineOnDemand<StarMilestoneVenueInfoDialog>(ScreenLayer::Dialog, 16, assets.StarMilestoneVenueInfoDialog());
}

}  // namespace lumaro
