#pragma once
#include "engine/scene/RectTransform.h"

namespace engine {

enum class Axis { X, Y };

inline float& At(Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }
inline float At(const Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

// One axis of a rectangle, so that the code for widths and heights is the same. Setting an equal value has no effect.
struct RectAxis {
  RectTransform& rect;
  Axis axis;

  float Size() const { return At(rect.Rect().Size(), axis); }
  void SetSize(float size);  // does not change the anchors
  // Places it relative to the left or top edge of the parent, and moves the anchors there.
  void Place(float fromStart, float size);
};

}  // namespace engine
