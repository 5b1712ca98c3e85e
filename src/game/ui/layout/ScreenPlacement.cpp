#include "game/ui/layout/ScreenPlacement.h"

#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"

namespace lumaro {

Vec2 WorldToScreenPoint(Vec3 worldPoint, const Ref<Camera>& camera) {
  return (camera ? camera->WorldToScreenPoint(worldPoint) : worldPoint).xy();
}

UIOffsets GetOffsetsToScreen(const RectTransform& source, const RectTransform& canvas, const Ref<Camera>& uiCamera) {
  auto onCanvas = [&](Vec3 corner) {
    return ScreenPointToLocal(canvas, WorldToScreenPoint(corner, uiCamera), uiCamera).value_or(Vec2());
  };
  const std::array<Vec3, 4> corners = source.WorldCorners();
  const Vec2 below = onCanvas(corners[0]) - canvas.Rect().Min();
  const Vec2 above = canvas.Rect().Max() - onCanvas(corners[2]);
  return {.Left = below.x, .Right = above.x, .Top = above.y, .Bottom = below.y};
}

int VisibilityUtils::CountCornersVisibleFrom(const RectTransform& rect, const Ref<Camera>& camera) {
  const Rect screen{0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  auto isOnScreen = [&](Vec3 corner) { return screen.Contains(WorldToScreenPoint(corner, camera)); };
  return static_cast<int>(std::ranges::count_if(rect.WorldCorners(), isOnScreen));
}

}  // namespace lumaro
