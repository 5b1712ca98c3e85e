#include "game/frontend/ads/AdTotaliserElement.h"

#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

static constexpr float kCollectedAlpha = 0.35f;

void AdTotaliserElement::Setup(int adsRequired) {
  adsRequiredCount = adsRequired;
  adCountRequiredLabel->SetLoc(adsRequired);
}

void AdTotaliserElement::SetupReward(bool isLeftReward, config::BaseRewardTemplate* reward) {
  RewardElement& shown = isLeftReward ? *leftReward : *rightReward;
  shown.Owner()->SetActive(true);
  shown.Setup(reward);
  hasReward = true;
}

void AdTotaliserElement::SetAdsWatched(int count) {
  totaliserFill->SetActive(count >= adsRequiredCount);
  topConnector->SetActive(count > adsRequiredCount);
  rewards->SetAlpha(count >= adsRequiredCount ? kCollectedAlpha : 1);
}

Task<> AdTotaliserElement::PlayFillAnimation() {
  totaliserFill->SetActive(true);
  co_await totaliserFillAnimation->PlayCoroutine();
  if (FlowMotion* unlocked = RewardUnlockedAnimation()) co_await unlocked->PlayCoroutine();
}

}  // namespace lumaro
