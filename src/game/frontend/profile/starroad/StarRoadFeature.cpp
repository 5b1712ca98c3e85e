#include "game/frontend/profile/starroad/StarRoadFeature.h"

#include "engine/scene/Component.h"
#include "game/frontend/profile/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/profile/starroad/StarMilestonesScreen.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenModel.h"
#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/profile/starroad/celebration/StarMilestonesScreenVenueRewardFlow.h"
#include "game/frontend/profile/starroad/celebration/StarMilestonesVFXSizer.h"
#include "game/frontend/profile/starroad/celebration/VenueRewardKinds.h"
#include "game/frontend/profile/starroad/features/CampaignFeatureListElement.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesInfoElement.h"
#include "game/frontend/profile/starroad/home/StarMilestonesHomescreenElement.h"
#include "game/frontend/profile/starroad/home/StarMilestonesHomescreenTotalizer.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenListElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenSongPreviewer.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSongPreviewElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/frontend/profile/starroad/list/SteppingStones.h"
#include "game/frontend/profile/starroad/list/VenueBackgrounds.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenLayer.h"
#include "model/config/interface.h"

namespace lumaro {

void StarRoadFeature::BindSession(DiContainer& session) { session.Bind<CampaignFeaturesClientSystem>(); }

void StarRoadFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<Signal<StarMilestoneClaimedEvent>>();
  frontend.Bind<Signal<StarMilestoneTotalizerUpdated>>();
  frontend.Bind<Signal<StarMilestoneVenueInfoDialogEvent>>();
  frontend.Bind<Signal<VenueInfoDialogListChangedEvent>>();
  frontend.Bind<StarMilestonesScreenModel>();
  frontend.Bind<StarMilestonesScreenController>();
}

void StarRoadFeature::RegisterTypes() {
  RegisterComponents<SteppingStones, StarMilestonesScreen, StarMilestoneVenueInfoDialog, VenueElement>();
  RegisterComponents<CampaignFeatureElement, CampaignFeatureListElement, CampaignFeaturesInfoElement>();
  RegisterComponents<StarMilestonesHomescreenElement, StarMilestonesHomescreenTotalizer>();
  RegisterComponents<StarMilestonesScreenListElement, StarMilestonesScreenElement, StarMilestonesScreenSubElement,
                     StarMilestonesScreenVenueSubElement>();
  RegisterComponents<StarMilestonesScreenSongPreviewer, StarMilestonesScreenVenueSongPreviewElement,
                     StarMilestonesScreenVenueSongPreviewAlwaysOnElement>();
  RegisterComponents<VenueBackgrounds, StarMilestonesScreenVenueBackgroundElement,
                     InitialStarMilestonesScreenVenueBackgroundElement, LastStarMilestonesScreenBackgroundElement>();
  RegisterComponents<
      StarMilestonesScreenVenueRewardFlow, StarMilestonesScreenVenueRewardFlow_VenueBadge,
      StarMilestonesScreenVenueRewardFlow_FeatureUnlocks, StarMilestonesScreenVenueRewardFlow_DeluxeUnlocked,
      StarMilestonesScreenVenueRewardFlow_NewSongs, StarMilestonesScreenVenueRewardFlow_CurrencyReward,
      StarMilestonesScreenVenueRewardFlow_NewGachaBoxes, StarMilestonesVFXSizer>();
}

void StarRoadFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<StarMilestoneVenueInfoDialog>(ScreenLayer::Dialog, 24, assets.StarMilestoneVenueInfoDialog());
}

}  // namespace lumaro
