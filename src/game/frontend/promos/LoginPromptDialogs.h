// Promos that invite the player to sign in. Each one records when it was shown, so that the content can limit how often
// it appears.
#pragma once
#include "game/frontend/promos/PromoInterstitialDialog.h"

namespace lumaro {

namespace logic {
class VantorTime;
}
class FreeSongChoicePromos;
class UserRoostersClient;

// Invites the player to sign in with another company's account, such as Google.
class ThirdPartyLoginSurfaceDialog final : public PromoInterstitialDialog {
 public:
  using Authored = Fields<PromoInterstitialDialog>;

 protected:
  void OnTransitionInComplete() override;

 private:
  Inject<UserRoostersClient> roostersClient;
  Inject<logic::VantorTime> time;
};

// Invites the player to sign in with an account of our company (GKID).
class GkidSurfaceDialog final : public PromoInterstitialDialog {
 public:
  using Authored = Fields<PromoInterstitialDialog>;
  // Called by the code that signs the player in. The content decides whether other popups follow.
  void HandleGKIDSignInComplete();
  bool TriggerFreeSongChoicePromo(config::FreeSongChoicePromoTemplate* freeSongChoicePromoTemplate,
                                  Callback<> callback);

 protected:
  void OnTransitionInComplete() override;
  void InterstitialActionComplete(int result) override;

 private:
  Inject<UserRoostersClient> roostersClient;
  Inject<logic::VantorTime> time;
  Inject<FreeSongChoicePromos> freeSongChoicePromos;
};

}  // namespace lumaro
