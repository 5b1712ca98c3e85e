#pragma once

namespace lumaro {

class PostTransitionPopups;
class PromoInterstitialController;
class ReactivationBundlesController;

// Gives the returning player's bundle and the promos their turns among the popups of the home screen.
// At most one promo is shown each time the player comes home.
class PromosAtHome final : public Object {
 public:
  void OnInjected() override;

 private:
  bool TryShowReactivationBundle(Callback<> next);
  bool TryShowInterstitial(Callback<> next);

  Inject<PostTransitionPopups> popups;
  Inject<PromoInterstitialController> promoInterstitials;
  Inject<ReactivationBundlesController> reactivationBundles;

  int visitOfLastPromo = -1;
};

}  // namespace lumaro
