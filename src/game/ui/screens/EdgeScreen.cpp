#include "game/ui/screens/EdgeScreen.h"

namespace lumaro {

void EdgeScreen::SetVisible(bool value, bool instant) {
  if (std::exchange(visible, value) == value) return;
  if (!value && showAnimation) showAnimation->Cache();  // stores the current state, to which the animation returns
  const Ref<FlowMotion>& before = value ? hideAnimation : showAnimation;
  const Ref<FlowMotion>& now = value ? showAnimation : hideAnimation;
  if (before) before->Skip();
  if (!now) return;
  now->PlayFromStart();
  if (instant) now->Skip();
}

}  // namespace lumaro
