#include "game/frontend/ads/AdOffersFeature.h"

#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/ads/AdTotaliserElement.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/ads/HomeWidgets.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void AdOffersFeature::BindFrontend(DiContainer& frontend) { frontend.Bind<BonusCardsOffer>(); }

void AdOffersFeature::RegisterTypes() {
  RegisterComponents<BonusCardsWidget, AdTotaliserWidget, AdTotaliserDialog, AdTotaliserElement>();
}

void AdOffersFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<AdTotaliserDialog>(ScreenLayer::Dialog, 17, assets.AdTotaliserDialog(), NeverPersist);
}

}  // namespace lumaro
