#include "game/frontend/ads/AdOffersFeature.h"

#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/ads/AdTotaliserElement.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/ads/HomeWidgets.h"
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

void AdOffersFeature::BindFrontend(DiContainer& frontend) { frontend.Bind<BonusCardsOffer>(); }

void AdOffersFeature::RegisterTypes() {
  RegisterComponents<BonusCardsWidget, AdTotaliserWidget, AdTotaliserDialog, AdTotaliserElement>();
}

void AdOffersFeature::DefineFrontendScreens(ContextScreens& screens) {
  screens.DefineOnDemand<AdTotaliserDialog>(ScreenLayer::Dialog, 1);
}

}  // namespace lumaro
