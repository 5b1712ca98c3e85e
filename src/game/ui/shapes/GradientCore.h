#pragma once
#include "engine/render/Gradient.h"
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Fills the image with a gradient: across, upwards, or outwards from a point. A sliced sprite keeps its borders.
class GradientCore final : public FlowImageCore {
 public:
  enum class Direction { Horizontal, Vertical, Radial };
  const Gradient& CurrentGradient() const { return gradient; }
  void SetGradient(const Gradient& value) {
    gradient = value;
    Redraw();
  }
  void SetRadialCenterFraction(Vec2 share);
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

// A disc, ring or arc around the pivot whose colour changes from its inner edge to its outer one.
class GradientCircleCore final : public FlowImageCore {
 public:
  void SetGradient(const Gradient& value) {
    gradient = value;
    Redraw();
  }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  float innerOffset = 0;  // units by which an arc is pushed outwards
  float innerRadius = 0;  // share of the outer one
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
