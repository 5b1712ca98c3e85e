#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/ui/UIElement.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

class FlowMultiToggle;
class RewardElement;
class Surface;
class UIButton;

// A reward in a row of rewards. Its background and its state show whether the player can claim it. Template:
// Managed/rewards/RewardCard.
class RewardCard final : public UIElement {
 public:
  // NotAvailable: the reward has nothing left to give.
  enum class State { NotReached, NotAvailable, Claimable, Claimed };

  // `isLocked` means that the player also needs something else, such as the season pass.
  void Setup(config::BaseRewardTemplate* reward, State now, bool isLocked = false);
  UIButton& Button() const;
  RewardElement& Reward() const { return *rewardElement; }

 private:
  Ref<FlowMultiToggle> state;
  Ref<RewardElement> rewardElement;
  Ref<CanvasGroup> picture;
  Ref<Surface> paper;  // can be null
  Ref<UIButton> button;

 public:
  using Self = RewardCard;
  using Authored = Fields<UIElement, &Self::state, &Self::rewardElement, &Self::picture, &Self::paper, &Self::button>;
};

}  // namespace lumaro
