#pragma once
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/BaseChainStep.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

// Something at the edge of the menus that stays while screens come and go, and that any of them may send away for a
// while.
class EdgeScreen : public UIScreen {
 public:
  bool IsVisible() const { return visible; }
  virtual void SetVisible(bool visible, bool instant = false);
  // For a screen that brings it in within its own chain: the step to point a proxy at, and what to call afterwards.
  const Ref<BaseChainStep>& ShowAnimationStep() const { return showAnimationStep; }
  virtual void MarkAsTransitionedIn() { visible = true; }
  BackKey OnBackKey() override { return BackKey::NotMine; }
  bool ShouldLockInteractionDuringTransition() const override { return false; }

 protected:
  bool visible = true;
  Ref<FlowMotion> showAnimation, hideAnimation;
  Ref<BaseChainStep> showAnimationStep;

 public:
  using Authored =
      Fields<UIScreen, &EdgeScreen::showAnimation, &EdgeScreen::hideAnimation, &EdgeScreen::showAnimationStep>;
};

}  // namespace lumaro
