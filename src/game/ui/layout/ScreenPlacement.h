#pragma once
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"

// Functions for the position of a rectangle on the screen. Without a camera, a world unit is a pixel of the screen.
namespace lumaro {

struct UIOffsets {
  float Left = 0, Right = 0, Top = 0, Bottom = 0;  // canvas units
};

// Returns the distances between the edges of the rectangle and the edges of the canvas.
UIOffsets GetOffsetsToScreen(const RectTransform& source, const RectTransform& canvas, const Ref<Camera>& uiCamera);

Vec2 WorldToScreenPoint(Vec3 worldPoint, const Ref<Camera>& camera);

namespace VisibilityUtils {
int CountCornersVisibleFrom(const RectTransform& rect, const Ref<Camera>& camera);
inline bool IsVisibleFrom(const RectTransform& rect, const Ref<Camera>& camera) {
  return CountCornersVisibleFrom(rect, camera) > 0;
}
inline bool IsFullyVisibleFrom(const RectTransform& rect, const Ref<Camera>& camera) {
  return CountCornersVisibleFrom(rect, camera) == 4;
}
}  // namespace VisibilityUtils

}  // namespace lumaro
