#include "game/frontend/promos/PromosAtHome.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/promos/PromoInterstitialController.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"

namespace lumaro {

void PromosAtHome::OnInjected() {
  popups->Add(HomePopup::ReactivationBundle, {this, &PromosAtHome::TryShowReactivationBundle});
  popups->Add(HomePopup::Interstitial, {this, &PromosAtHome::TryShowInterstitial});
}

// HomePopup::Rewards comes next and presents the contents of the bundle that have not been seen.
bool PromosAtHome::TryShowReactivationBundle(Callback<> next) {
  return reactivationBundles->ShowReactivationBundleIfNeeded({this, [next](logic::Transaction*) { next(); }});
}

bool PromosAtHome::TryShowInterstitial(Callback<> next) {
  if (!promoInterstitials->ShouldShowInterstitials()) return false;
  const auto interstitialComplete = [this, next](bool continueWithPopupFlow) {
    if (continueWithPopupFlow) next();
    else popups->FinishedPostTransitionPopups();
  };
  return promoInterstitials->ShowNextInterstitialIfAvailable({this, interstitialComplete});
}

}  // namespace lumaro
