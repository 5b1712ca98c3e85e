/*
 * Keeps a page at most 9/16 as wide as its parent is high: 1600 x 900 gives 506.25, less both
 * margins.
 */
#include "game/ui/widgets/PageFrame.h"

namespace lumaro {

float PageFrame::WidthIn(Vec2 room) {
  constexpr float kWidest = 9.0f / 16;  // as a share of the height
  return std::min(room.x, room.y * kWidest);
}

void PageFrame::Fit() {
  auto& rect = *As<RectTransform>(Placement());
  auto* around = As<RectTransform>(rect.Parent());
  if (!around) return;
  const float width = WidthIn(around->Rect().Size()) - 2 * margin;
  // The tolerance ends the cycle when the new size leads back here through OnRectChanged.
  if (std::abs(rect.Rect().width - width) > 0.01f)
    rect.SetSizeDelta({rect.SizeDelta().x + width - rect.Rect().width, rect.SizeDelta().y});
}

}  // namespace lumaro
