#pragma once

namespace lumaro {

class PostTransitionPopups;
class PromoInterstitialController;
class ReactivationBundlesController;

// Adds the promos, and the bundle for returning players, to the popups of the home screen.
class PromosAtHome final : public Object {
 public:
  void OnInjected() override;

 private:
  bool TryShowReactivationBundle(Callback<> next);
  bool TryShowInterstitial(Callback<> next);

  Inject<PostTransitionPopups> popups;
  Inject<PromoInterstitialController> promoInterstitials;
  Inject<ReactivationBundlesController> reactivationBundles;
};

}  // namespace lumaro
