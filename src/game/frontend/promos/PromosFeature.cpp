#include "game/frontend/promos/PromosFeature.h"

#include "game/frontend/promos/DisableInterstitialAdsDialog.h"
#include "game/frontend/promos/InterstitialActionRunner.h"
#include "game/frontend/promos/PossibleRewardElement.h"
#include "game/frontend/promos/PromoInterstitialController.h"
#include "game/frontend/promos/PromosAtHome.h"
#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"

namespace lumaro {

void PromosFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<InterstitialActionRunner>();
  frontend.Bind<PromoInterstitialController>();
  frontend.Bind<ReactivationBundlesController>();
  frontend.Bind<PromosAtHome>();
}

void PromosFeature::RegisterTypes() {
  RegisterComponents<PromoInterstitialDialog, ReactivationBundleDialog, PossibleRewardElement>();
  RegisterComponents<DisableInterstitialAdsDialog, DisableInterstitialAdsDialog_ShopItemElement_SeasonPremiumPass>();
}

}  // namespace lumaro
