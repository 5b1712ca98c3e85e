#include "engine/ui/AspectRatioFitter.h"

namespace engine {

Vec2 AspectRatioFitter::SizeInParent() const {
  auto* parent = As<RectTransform>(Placement()->Parent());
  const Vec2 room = parent ? parent->Rect().Size() : Vec2();
  const bool heightDecides = (room.x > room.y * aspectRatio) == (mode == AspectMode::FitInParent);
  return heightDecides ? Vec2{room.y * aspectRatio, room.y} : Vec2{room.x, room.x / aspectRatio};
}

AxisSize AspectRatioFitter::Height() const {
  if (mode != AspectMode::WidthControlsHeight || aspectRatio <= 0) return {-1, -1, -1};
  const float height = Area().Rect().width / aspectRatio;
  return {.minimum = height, .preferred = height, .flexible = -1};
}

void AspectRatioFitter::PlaceWidths() {
  if (aspectRatio <= 0) return;
  if (mode == AspectMode::HeightControlsWidth)
    RectAxis{Area(), Axis::X}.SetSize(RectAxis{Area(), Axis::Y}.Size() * aspectRatio);
  if (mode == AspectMode::FitInParent || mode == AspectMode::EnvelopeParent)
    RectAxis{Area(), Axis::X}.SetSize(SizeInParent().x);
}

void AspectRatioFitter::PlaceHeights() {
  if (aspectRatio <= 0) return;
  if (mode == AspectMode::WidthControlsHeight)
    RectAxis{Area(), Axis::Y}.SetSize(RectAxis{Area(), Axis::X}.Size() / aspectRatio);
  if (mode == AspectMode::FitInParent || mode == AspectMode::EnvelopeParent)
    RectAxis{Area(), Axis::Y}.SetSize(SizeInParent().y);
}

void AspectRatioFitter::OnLateUpdate() {
  if (std::exchange(seenRatio, aspectRatio) != aspectRatio) Layout::MarkForRebuild(Area());
}

}  // namespace engine
