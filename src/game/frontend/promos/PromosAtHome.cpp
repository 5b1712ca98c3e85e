#include "game/frontend/promos/PromosAtHome.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/promos/PromoInterstitialController.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

void PromosAtHome::OnInjected() {
  popups->Add(HomePopup::ReactivationBundle, {this, &PromosAtHome::TryShowReactivationBundle});
  popups->Add(HomePopup::Interstitial, {this, &PromosAtHome::TryShowInterstitial});
  popups->Completed.Add({this, [this] { offered.clear(); }});
}

// HomePopup::Rewards comes next and presents the contents of the bundle that have not been seen. It shows no money from
// a bundle. So if the game ended while the dialog was open, the money flies into the currency bar now.
bool PromosAtHome::TryShowReactivationBundle(Callback<> next) {
  const CurrencySteps missed =
      Held(transactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::ReactivationBundle));
  coroutineRunner->StartCoroutine(currencyCollector->CollectCurrencies(nullptr, missed));
  rewarder->SendTransactionStepsSeenAudit(missed);
  return reactivationBundles->ShowReactivationBundleIfNeeded({this, [next](logic::Transaction*) { next(); }});
}

bool PromosAtHome::TryShowInterstitial(Callback<> next) {
  if (!promoInterstitials->ShouldShowInterstitials()) return false;
  const config::PromoInterstitialTemplate* promo = promoInterstitials->GetNextInterstitialTemplateToShow();
  if (!promo || !offered.insert(promo->id).second) return false;
  const auto interstitialComplete = [this, next](bool continueWithPopupFlow) {
    if (continueWithPopupFlow) next();
    else popups->HandleTransitionEndComplete();
  };
  return promoInterstitials->ShowNextInterstitialIfAvailable({this, interstitialComplete});
}

}  // namespace lumaro
