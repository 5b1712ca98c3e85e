#pragma once
#include "engine/scene/RectTransform.h"

namespace engine {

enum class Axis { X, Y };

inline float& At(Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }
inline float At(const Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

// One direction of a rectangle, so that widths and heights share their rules. Values that stay the same move nothing.
struct RectAxis {
  RectTransform& rect;
  Axis axis;

  float Size() const { return At(rect.Rect().Size(), axis); }
  void SetSize(float size);                 // keeps the anchors
  void Place(float fromStart, float size);  // from the left or from the top of the parent, and hangs there from now on
};

}  // namespace engine
