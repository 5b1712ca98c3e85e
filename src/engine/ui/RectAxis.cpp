#include "engine/ui/RectAxis.h"

namespace engine {

static Vec2 With(Vec2 v, Axis axis, float value) {
  At(v, axis) = value;
  return v;
}

void RectAxis::SetSize(float size) {
  const float delta = At(rect.SizeDelta(), axis) + size - Size();
  if (std::abs(size - Size()) > 1e-3f) rect.SetSizeDelta(With(rect.SizeDelta(), axis, delta));
}

void RectAxis::Place(float fromStart, float size) {
  const float start = axis == Axis::X ? 0.0f : 1.0f, pivot = At(rect.Pivot(), axis);
  if (At(rect.AnchorMin(), axis) != start) rect.SetAnchorMin(With(rect.AnchorMin(), axis, start));
  if (At(rect.AnchorMax(), axis) != start) rect.SetAnchorMax(With(rect.AnchorMax(), axis, start));
  if (At(rect.SizeDelta(), axis) != size) rect.SetSizeDelta(With(rect.SizeDelta(), axis, size));
  const float position = axis == Axis::X ? fromStart + size * pivot : -fromStart - size * (1 - pivot);
  if (At(rect.AnchoredPosition(), axis) != position)
    rect.SetAnchoredPosition(With(rect.AnchoredPosition(), axis, position));
}

}  // namespace engine
