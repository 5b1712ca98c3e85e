#include "game/frontend/rewardinfo/elements/RewardCard.h"

#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static constexpr float kSpent = 0.4f;  // the alpha of rewards that are no longer available

void RewardCard::Setup(config::BaseRewardTemplate* reward, State now, bool isLocked) {
  using enum State;
  rewardElement->Setup(reward);
  if (paper) paper->SetKind(now == Claimable ? Paper::SelectedRow : now == NotReached ? Paper::Row : Paper::LockedRow);
  picture->SetAlpha(now == Claimed || now == NotAvailable ? kSpent : 1);
  state->SetStateActive("claimable", now == Claimable);
  state->SetStateActive("claimed", now == Claimed);
  state->SetStateActive("locked", isLocked);
}

UIButton& RewardCard::Button() const { return *button; }

}  // namespace lumaro
