#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class InteractionLocker;
class SwayText;
class UIButton;

// Replaces ads on a desktop: a plain card that counts down three seconds. Closing it earlier with its button or the
// back key gives no reward. Template: Managed/ads/StandInCard.
class StandInAdCard final : public UIDialog {
 public:
  static void UseForAllAds();  // without this call, the scripted provider ends each ad at once

  std::string AnalayticsTrackingName() const override { return {}; }  // an ad is no page of the game
  BackKey OnBackKey() override { return BackKey::Stays; }             // OnUpdate reads the key
  void OnInjected() override;
  void OnUpdate() override;

 private:
  static Task<bool> Play();  // returns true if it was watched to its end

  Inject<InteractionLocker> interactionLocker;
  Ref<SwayText> countdownLabel;
  Ref<UIButton> closeButton;

 public:
  using Authored = Fields<UIDialog, &StandInAdCard::countdownLabel, &StandInAdCard::closeButton>;
};

}  // namespace lumaro
