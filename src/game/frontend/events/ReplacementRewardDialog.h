#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

// Shown when the player cannot get what they have won, for example because they own it already. Shows the replacement.
class ReplacementRewardDialog final : public EventDialog {
 public:
  void Setup(config::BaseRewardTemplate* fromReward, config::BaseRewardTemplate* toReward) {
    if (originalReward) originalReward->Setup(fromReward, /*forceText=*/true);
    if (replacementReward) replacementReward->Setup(toReward, /*forceText=*/true);
  }

 private:
  Ref<RewardElement> originalReward, replacementReward;  // both can be null

 public:
  using Self = ReplacementRewardDialog;
  using Authored = Fields<EventDialog, &Self::originalReward, &Self::replacementReward>;
};

}  // namespace lumaro
