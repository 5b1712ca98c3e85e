#pragma once
#include "engine/scene/Component.h"
#include "game/services/ads/VideoAdShowHelper.h"

namespace lumaro {

class UIButton;

// A button that gives a reward for watching an ad. It is shown only while an ad is available.
//   watchAdBtn->Offer({.Place = place, .CanWatch = ads->IsReady(place), .ShowAd = ..., .OnWatched = ...});
class RewardedAdButton final : public Component {
 public:
  struct AdOffer {
    VideoAdInProgressType Place{};
    bool CanWatch = false;
    std::string Reward{};  // for the analytics; can be empty
    Func<VideoAdShowHelper::Show> ShowAd{};
    Callback<Ref<logic::Transaction>> OnWatched{};  // receives the transaction with the reward, or null
  };
  void Offer(AdOffer newOffer);  // shows or hides the button; reports the offer to the analytics if shown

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
