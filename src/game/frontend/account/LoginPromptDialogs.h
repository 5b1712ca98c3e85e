// Promos that invite the player to sign in. Each remembers when it was shown, so that requirements can space them out.
#pragma once
#include "game/frontend/promos/PromoInterstitialDialog.h"

namespace lumaro {

class FreeSongChoicePromos;
class UserRoostersClient;

// Invites to sign in with an outside identity, such as Google.
class ThirdPartyLoginSurfaceDialog final : public PromoInterstitialDialog {
 public:
  using Authored = Fields<PromoInterstitialDialog>;

 protected:
  void OnTransitionInComplete() override;

 private:
  Inject<UserRoostersClient> roostersClient;
};

// Invites to sign in with an account of our company.
class GkidSurfaceDialog final : public PromoInterstitialDialog {
 public:
  using Authored = Fields<PromoInterstitialDialog>;
  // For the code that signs the player in. The configuration says whether other popups follow this one.
  void HandleGKIDSignInComplete();
  bool TriggerFreeSongChoicePromo(config::FreeSongChoicePromoTemplate* freeSongChoicePromoTemplate,
                                  Callback<> callback);

 protected:
  void OnTransitionInComplete() override;
  void InterstitialActionComplete(int result) override;

 private:
  Inject<UserRoostersClient> roostersClient;
  Inject<FreeSongChoicePromos> freeSongChoicePromos;
};

}  // namespace lumaro
