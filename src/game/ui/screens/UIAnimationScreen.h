#pragma once
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

// A screen that opens and closes with an animation.
class UIAnimationScreen : public UIScreen {
 public:
  Task<> WaitUntilReady();  // waits for the end of a running transition

 protected:
  Task<> TransitionIn() override { return Play(enterAnimation); }
  Task<> TransitionOut() override { return Play(closeAnimation); }

 private:
  Task<> Play(Ref<FlowMotion> animation);

  Ref<FlowMotion> enterAnimation, closeAnimation;

 public:
  using Authored = Fields<UIScreen, &UIAnimationScreen::enterAnimation, &UIAnimationScreen::closeAnimation>;
};

}  // namespace lumaro
