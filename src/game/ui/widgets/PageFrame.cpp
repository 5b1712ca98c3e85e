#include "game/ui/widgets/PageFrame.h"

namespace lumaro {

void PageFrame::Fit() {
  constexpr float kWidest = 9.0f / 16;  // as a share of the height
  auto& rect = *As<RectTransform>(Placement());
  auto* around = As<RectTransform>(rect.Parent());
  if (!around) return;
  const Vec2 room = around->Rect().Size();
  const float width = std::min(room.x, room.y * kWidest) - 2 * margin;
  if (std::abs(rect.Rect().width - width) > 0.01f)
    rect.SetSizeDelta({rect.SizeDelta().x + width - rect.Rect().width, rect.SizeDelta().y});
}

}  // namespace lumaro
