#include "game/frontend/promos/PromosFeature.h"

#include "game/frontend/promos/DisableInterstitialAdsDialog.h"
#include "game/frontend/promos/InterstitialActionRunner.h"
#include "game/frontend/promos/LoginPromptDialogs.h"
#include "game/frontend/promos/PossibleRewardElement.h"
#include "game/frontend/promos/PromoInterstitialController.h"
#include "game/frontend/promos/PromosAtHome.h"
#include "game/frontend/promos/gifts/GiftsAtHome.h"
#include "game/frontend/promos/gifts/PromoRewardClaimDialog.h"
#include "game/frontend/promos/purchases/FrontEndPurchaseResultsHandler.h"
#include "game/frontend/promos/purchases/ShopBundleMenuTabBubble.h"
#include "game/frontend/promos/purchases/ShopHomePopups.h"
#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void PromosFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<InterstitialActionRunner>();
  frontend.Bind<PromoInterstitialController>();
  frontend.Bind<ReactivationBundlesController>();
  frontend.Bind<PromosAtHome>();
  frontend.Bind<GiftsAtHome>();
  frontend.Bind<ShopHomePopups>();
  frontend.Bind<FrontEndPurchaseResultsHandler>().And<iPurchaseResultsHandler>();
}

void PromosFeature::RegisterTypes() {
  RegisterComponents<PromoInterstitialDialog, ReactivationBundleDialog, PossibleRewardElement>();
  RegisterComponents<DisableInterstitialAdsDialog, DisableInterstitialAdsDialog_ShopItemElement_SeasonPremiumPass>();
  RegisterComponents<ThirdPartyLoginSurfaceDialog, GkidSurfaceDialog, PromoRewardClaimDialog,
                     ShopBundleMenuTabBubble>();
}

void PromosFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<ShopBundleMenuTabBubble>(  // in front of the tab bar
      ScreenLayer::Top, 11, assets.ShopBundleMenuTabBubble(), ScreenPersistenceType::DestroyWhenContextDisabled);
  screens.DefineOnDemand<PromoRewardClaimDialog>(ScreenLayer::Dialog, 34, assets.DeeplinkGenericRewardDialog());
}

}  // namespace lumaro
