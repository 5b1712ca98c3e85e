#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class FlowMultiToggle;
class RewardElement;
class Surface;
class UIButton;

// A reward along a ladder or a road, on paper that says whether it can be had. Template: Managed/rewards/RewardCard.
class RewardCard final : public UIElement {
 public:
  enum class State { NotReached, NotAvailable, Claimable, Claimed };  // not available: it has nothing left to give

  // locked: reaching it is not enough
  void Setup(config::BaseRewardTemplate* reward, State now, bool isLocked = false);
  UIButton& Button() const;
  RewardElement& Reward() const { return *rewardElement; }

 private:
  Ref<FlowMultiToggle> state;
  Ref<RewardElement> rewardElement;
  Ref<CanvasGroup> picture;
  Ref<Surface> paper;
  Ref<UIButton> button;

 public:
  using Self = RewardCard;
  using Authored = Fields<UIElement, &Self::state, &Self::rewardElement, &Self::picture, &Self::paper, &Self::button>;
};

}  // namespace lumaro
