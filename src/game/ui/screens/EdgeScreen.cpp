#include "game/ui/screens/EdgeScreen.h"

namespace lumaro {

void EdgeScreen::SetVisible(bool value, bool instant) {
  if (std::exchange(visible, value) == value) return;
  if (!value) showAnimation->Cache();  // stores the current state, to which the animation returns
  FlowMotion& before = value ? *hideAnimation : *showAnimation;
  FlowMotion& now = value ? *showAnimation : *hideAnimation;
  if (before.IsPlaying()) before.Skip();
  now.PlayFromStart();
  if (instant) now.Skip();
}

}  // namespace lumaro
