#pragma once
#include <set>

namespace lumaro {

namespace logic {
class UserTransactions;
}
class CurrencyCollector;
class PostTransitionPopups;
class PromoInterstitialController;
class ReactivationBundlesController;
class TransactionStepRewarderHelper;

// Adds the promos, and the bundle for returning players, to the popups of the home screen.
class PromosAtHome final : public Object {
 public:
  void OnInjected() override;

 private:
  bool TryShowReactivationBundle(Callback<> next);
  bool TryShowInterstitial(Callback<> next);

  Inject<CurrencyCollector> currencyCollector;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PostTransitionPopups> popups;
  Inject<PromoInterstitialController> promoInterstitials;
  Inject<ReactivationBundlesController> reactivationBundles;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<logic::UserTransactions> transactions;

  // The ids of the promos that have been offered since the popups began. A promo without a pause, or one that cannot be
  // loaded, would otherwise come again and again.
  std::set<std::uint32_t> offered;
};

}  // namespace lumaro
