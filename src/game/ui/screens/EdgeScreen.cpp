#include "game/ui/screens/EdgeScreen.h"

namespace lumaro {

void EdgeScreen::SetVisible(bool value, bool instant) {
  if (std::exchange(visible, value) == value) return;
  if (!value) showAnimation->Cache();  // it brings back how the screen looks now
  FlowMotion& before = value ? *hideAnimation : *showAnimation;
  FlowMotion& now = value ? *showAnimation : *hideAnimation;
  if (before.IsPlaying()) before.Skip();
  now.PlayFromStart();
  if (instant) now.Skip();
}

}  // namespace lumaro
