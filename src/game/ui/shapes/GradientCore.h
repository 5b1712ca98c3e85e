#pragma once
#include "engine/render/Gradient.h"
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Fills the image with a gradient. It can be horizontal, vertical or radial. A sliced sprite keeps its borders.
// The colours of the first and the last key go on to the edges. The image's tint colours all but a sliced sprite.
class GradientCore final : public FlowImageCore {
 public:
  enum class Direction { Horizontal, Vertical, Radial };
  const Gradient& CurrentGradient() const { return gradient; }
  void SetGradient(const Gradient& value) {
    gradient = value;
    Redraw();
  }
  // The centre of a radial gradient, as shares of the image's width and height between 0 and 1.
  void SetRadialCenterFraction(Vec2 center) {
    Change(radialCenterFraction, {std::clamp(center.x, 0.0f, 1.0f), std::clamp(center.y, 0.0f, 1.0f)});
  }
  void SetNumHorizontalSegments(int count) { Change(numHorizontalSegments, count); }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  Gradient gradient;
  Direction gradientDirection = Direction::Horizontal;
  bool gradientReversed = false;
  Vec2 radialCenterFraction{0.5f, 0.5f};
  int numHorizontalSegments = 5;

 public:
  using Authored =
      Fields<FlowImageCore, &GradientCore::gradient, &GradientCore::gradientDirection, &GradientCore::gradientReversed,
             &GradientCore::radialCenterFraction, &GradientCore::numHorizontalSegments>;
};

// Draws a circle, a ring or an arc around the pivot. The gradient goes from the inner edge to the outer edge.
class GradientCircleCore final : public FlowImageCore {
 public:
  void SetGradient(const Gradient& value) {
    gradient = value;
    Redraw();
  }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  float innerOffset = 0;  // units; moves an arc away from the centre
  float innerRadius = 0;  // as a share of the outer radius
  int segments = 30;
  float segmentSize = 360;  // degrees
  Gradient gradient;
  bool flipGradient = false;

 public:
  using Authored =
      Fields<FlowImageCore, &GradientCircleCore::innerOffset, &GradientCircleCore::innerRadius,
             &GradientCircleCore::segments, &GradientCircleCore::segmentSize, &GradientCircleCore::gradient,
             &GradientCircleCore::flipGradient>;
};

}  // namespace lumaro
