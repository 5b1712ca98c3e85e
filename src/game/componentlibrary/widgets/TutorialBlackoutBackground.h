#pragma once
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

// Darkens the screen behind a step of a tutorial. Template: Managed/tutorial/Blackout.
class TutorialBlackoutBackground final : public UIScreen {
 public:
  BackKey OnBackKey() override { return BackKey::NotMine; }

 private:
  Task<> TransitionIn() override { return PlayInsteadOf(animateIn, animateOut); }
  Task<> TransitionOut() override { return PlayInsteadOf(animateOut, animateIn); }
  static Task<> PlayInsteadOf(const Ref<FlowMotion>& animation, const Ref<FlowMotion>& other) {
    if (other->IsPlaying()) other->Skip();
    return animation->PlayCoroutine();
  }

  Ref<FlowMotion> animateIn, animateOut;
  Ref<SceneObject> visuals;

 public:
  using Self = TutorialBlackoutBackground;
  using Authored = Fields<UIScreen, &Self::animateIn, &Self::animateOut, &Self::visuals>;
};

}  // namespace lumaro
