#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

Task<> UIAnimationScreen::Play(Ref<FlowMotion> animation) {
  if (animation) co_await animation->PlayCoroutine();
  else co_await NextFrame();
}

Task<> UIAnimationScreen::WaitUntilReady() {
  while (State() == ScreenState::TransitioningIn || State() == ScreenState::TransitioningOut) co_await NextFrame();
}

}  // namespace lumaro
