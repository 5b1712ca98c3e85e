#pragma once
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/BaseChainStep.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

// A bar at the edge of the screen that stays visible while other screens open and close. Any screen can hide it
// temporarily.
class EdgeScreen : public UIScreen {
 public:
  bool IsVisible() const { return visible; }
  virtual void SetVisible(bool visible, bool instant = false);
  // A screen can show the bar as part of its own chain. It plays this step with a ProxyChainStep and then calls
  // MarkAsTransitionedIn.
  const Ref<BaseChainStep>& ShowAnimationStep() const { return showAnimationStep; }
  virtual void MarkAsTransitionedIn() { visible = true; }
  BackKey OnBackKey() override { return BackKey::NotMine; }
  bool ShouldLockInteractionDuringTransition() const override { return false; }

 protected:
  bool visible = true;
  Ref<FlowMotion> showAnimation, hideAnimation;  // optional
  Ref<BaseChainStep> showAnimationStep;

 public:
  using Authored =
      Fields<UIScreen, &EdgeScreen::showAnimation, &EdgeScreen::hideAnimation, &EdgeScreen::showAnimationStep>;
};

}  // namespace lumaro
