#pragma once
#include "engine/scene/Component.h"
#include "game/services/ads/VideoAdShowHelper.h"

namespace lumaro {

class UIButton;

// A button that pays with a rewarded ad. It is shown only while the player can watch one.
//   watchAdBtn->Offer({.Place = place, .CanWatch = ads->IsReady(place), .ShowAd = ..., .OnWatched = ...});
class RewardedAdButton final : public Component {
 public:
  struct AdOffer {
    VideoAdInProgressType Place{};
    bool CanWatch = false;
    std::string Reward{};  // for the analytics; may be empty
    Func<VideoAdShowHelper::Show> ShowAd{};
    Callback<Ref<logic::Transaction>> OnWatched{};  // with what the rules gave; may be none
  };
  void Offer(AdOffer newOffer);  // shows or hides the button, and reports the offer when it is shown

  void OnInjected() override;

 private:
  Task<> Watch();

  Inject<ICoroutineRunner> runner;
  Inject<VideoAdShowHelper> ads{optional};
  Ref<UIButton> button;
  AdOffer offer;
  bool isWatching = false;

 public:
  using Authored = Fields<Component, &RewardedAdButton::button>;
};

}  // namespace lumaro
