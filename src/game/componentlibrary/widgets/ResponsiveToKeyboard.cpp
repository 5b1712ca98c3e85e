#include "game/componentlibrary/widgets/ResponsiveToKeyboard.h"

#include "core/time/FrameClock.h"
#include "game/ui/layout/KeyboardLayout.h"

namespace lumaro {

void ResponsiveToKeyboard::OnStarted() {
  rootUiTransform = GetRootUiTransform();
  if (keyboardOffsetContent) keyboardInitialAnchorY = keyboardOffsetContent->AnchoredPosition().y;
}

void ResponsiveToKeyboard::OnEnabled() { RefreshVerticalPosition(/*forced=*/true, /*instantly=*/true); }

void ResponsiveToKeyboard::RefreshVerticalPosition(bool forced, bool instantly) {
  if (!keyboardOffsetContent || !rootUiTransform) return;
  const float ratio = KeyboardHeightUtils::GetKeyboardHeightRatio(/*includeInput=*/true);
  if (std::exchange(lastKeyboardHeightRatio, ratio) == ratio && !forced) return;
  const float rootHeight = rootUiTransform->Rect().height;
  const float roomBelow = (rootHeight - keyboardOffsetContent->Rect().height) / 2;
  const float targetY = keyboardInitialAnchorY + std::max(0.0f, ratio * rootHeight - keyboardOffsetY - roomBelow);
  StopCoroutine(lerpRoutine);
  if (instantly) SetContentY(targetY);
  else lerpRoutine = StartCoroutine(MoveTo(targetY));
}

Task<> ResponsiveToKeyboard::MoveTo(float targetY) {
  const float startY = keyboardOffsetContent->AnchoredPosition().y;
  const float duration = std::abs(targetY - startY) / lerpSpeedPixelsPerSecond;
  for (float elapsed = 0; elapsed < duration; elapsed += FrameClock::Current().DeltaTime()) {
    SetContentY(startY + (targetY - startY) * elapsed / duration);
    co_await NextFrame();
  }
  SetContentY(targetY);
}

void ResponsiveToKeyboard::SetContentY(float y) {
  if (keyboardOffsetContent)
    keyboardOffsetContent->SetAnchoredPosition({keyboardOffsetContent->AnchoredPosition().x, y});
}

}  // namespace lumaro
