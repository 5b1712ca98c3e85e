#include "game/ui/layout/KeyboardLayout.h"

#include "core/time/FrameClock.h"
#include "engine/app/Screen.h"
#include "engine/platform/PlatformServices.h"
#include "engine/ui/Canvas.h"
#include "game/ui/layout/ScreenPlacement.h"

namespace lumaro {

int KeyboardHeightUtils::GetKeyboardHeight(bool includeInput) {
  SoftKeyboard& keyboard = *PlatformServices::Current().softKeyboard;
  const int covered = keyboard.CoveredHeight();
  return covered > 0 && includeInput ? covered + keyboard.InputLineHeight() : covered;
}

float KeyboardHeightUtils::GetKeyboardHeightRatio(bool includeInput) {
  return std::clamp(static_cast<float>(GetKeyboardHeight(includeInput)) / Screen::Whole().height, 0.0f, 1.0f);
}

void AdjustRectToKeyboardHeight::OnCreated() {
  if (!inputField) return;
  inputField->OnSelected.Add(this, &AdjustRectToKeyboardHeight::OnFocusChanged);
  inputField->OnDeselected.Add(this, &AdjustRectToKeyboardHeight::OnFocusChanged);
}

void AdjustRectToKeyboardHeight::OnFocusChanged(const std::string&) {
  lastTimeFocusChanged = FrameClock::Current().Time();
}

bool AdjustRectToKeyboardHeight::ShouldCheckKeyboard() const {
  return lastTimeFocusChanged &&
         FrameClock::Current().Time() - *lastTimeFocusChanged < DurationAfterFocusChangeToKeepUpdating;
}

void AdjustRectToKeyboardHeight::OnUpdate() {
  if (!ShouldCheckKeyboard()) return;
  const float ratio = KeyboardHeightUtils::GetKeyboardHeightRatio(/*includeInput=*/false);
  if (std::exchange(lastKeyboardHeightRatio, ratio) == ratio) return;
  if (ratio <= 0) return SetDesiredHeight(0);

  const Canvas& canvas = *CanvasOf(*this)->RootCanvas();
  const RectTransform& canvasRect = *canvas.GetComponent<RectTransform>();
  const UIOffsets offsets = GetOffsetsToScreen(*GetComponent<RectTransform>(), canvasRect, canvas.PointerCamera());
  float covered = ratio * canvasRect.Rect().height - offsets.Bottom;
  if (negateHeightOfRect) covered -= negateHeightOfRect->Rect().height;
  SetDesiredHeight(std::max(covered, 0.0f));
}

void AdjustRectToKeyboardHeight::SetDesiredHeight(float height) {
  if (toChange) toChange->minHeight = height;
}

void AdjustRectToKeyboardHeightAnim::SetDesiredHeight(float height) {
  startingHeight = toChange ? toChange->minHeight : 0;
  desiredHeight = height;
  startTime = FrameClock::Current().Time();
}

void AdjustRectToKeyboardHeightAnim::OnUpdate() {
  constexpr float kSmallestChange = 0.25f;  // smaller changes are ignored, because each change updates the whole layout
  AdjustRectToKeyboardHeight::OnUpdate();
  if (!toChange) return;
  const auto elapsed = static_cast<float>(FrameClock::Current().Time() - startTime);
  const float progress = std::min(elapsed / std::max(lerpDuration, 0.001f), 1.0f);
  const float height = startingHeight + (desiredHeight - startingHeight) * progress;
  if (std::abs(height - toChange->minHeight) > kSmallestChange) toChange->minHeight = height;
}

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
