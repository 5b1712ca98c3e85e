#pragma once
#include "game/frontend/promos/InterstitialActionHandle.h"

namespace lumaro {

class InterstitialActionRunner;
class ScreenManager;

// The action of a promo's button that offers to link the player's music library. The result is 1 and is reported at
// once, while the dialog is still loading.
class AppleMusicInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::AppleMusicInterstitialActionTemplate> {
 public:
  void OnInjected() override;

 private:
  void RunAction(config::AppleMusicInterstitialActionTemplate&, Callback<int> onComplete) override;

  Inject<InterstitialActionRunner> actionRunner;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
