#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

class FlowMotion;
class RewardElement;
class SwayText;

// One step of the ad totaliser: one ad, with or without a reward beside it. Template: Managed/ads/Step.
class AdTotaliserElement final : public Component {
 public:
  void Setup(int adsRequired);
  void SetupReward(bool isLeftReward, config::BaseRewardTemplate* reward);
  void SetAdsWatched(int count);
  Task<> PlayFillAnimation();  // fills the step, then animates its reward
  FlowMotion* RewardUnlockedAnimation() const { return hasReward ? rewardUnlockedAnimation.get() : nullptr; }
  int AdsRequiredCount() const { return adsRequiredCount; }

 private:
  Ref<SwayText> adCountRequiredLabel;
  Ref<SceneObject> totaliserFill, topConnector;
  Ref<RewardElement> leftReward, rightReward;
  Ref<CanvasGroup> rewards;
  Ref<FlowMotion> totaliserFillAnimation, rewardUnlockedAnimation;
  int adsRequiredCount = 0;
  bool hasReward = false;

 public:
  using Self = AdTotaliserElement;
  using Authored =
      Fields<Component, &Self::adCountRequiredLabel, &Self::totaliserFill, &Self::topConnector, &Self::leftReward,
             &Self::rightReward, &Self::rewards, &Self::totaliserFillAnimation, &Self::rewardUnlockedAnimation>;
};

}  // namespace lumaro
