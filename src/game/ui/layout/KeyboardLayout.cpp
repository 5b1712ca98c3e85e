#include "game/ui/layout/KeyboardLayout.h"

#include "core/time/FrameClock.h"
#include "engine/app/PlatformServices.h"
#include "engine/render/Screen.h"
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

}  // namespace lumaro
