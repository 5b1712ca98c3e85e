#pragma once
#include "game/ui/shapes/FlowImage.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

// Draws the sprite as a circle, a ring or an arc around the pivot. With a sliced sprite, the borders keep their size.
class CircleCore final : public FlowImageCore {
 public:
  // In degrees. pivot is the part of the arc that lies before the angle, from 0 to 1.
  void SetAngleAndSize(float angle, float size, float pivot);
  void SetStartAngle(float degrees) { Change(startAngle, degrees); }
  void SetInnerRadius(float share) { Change(innerRadius, share); }
  void SetSegments(int count) { Change(segments, count); }
  void SetAnticlockwise(bool value) { Change(anticlockwise, value); }
  void SetObserveFillAmount(bool value) { Change(observeFillAmount, value); }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  // Units by which the middle of the arc moves away from the centre. A full circle with a sliced sprite stays.
  float innerOffset = 0;
  float innerRadius = 0;  // as a share of the outer radius
  int segments = 30;
  float startAngle = 0, segmentSize = 360;  // degrees; 0 is right, 90 is up
  UVSets uvSet = UVSets::Normal;
  bool anticlockwise = false;  // true: draws the arc in the opposite direction, from the start angle
  bool observeFillAmount = false;

 public:
  using Authored =
      Fields<FlowImageCore, &CircleCore::innerOffset, &CircleCore::innerRadius, &CircleCore::segments,
             &CircleCore::startAngle, &CircleCore::segmentSize, &CircleCore::uvSet, &CircleCore::anticlockwise,
             &CircleCore::observeFillAmount>;
};

}  // namespace lumaro
