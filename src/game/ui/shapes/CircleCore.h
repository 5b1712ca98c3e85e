#pragma once
#include "game/ui/shapes/FlowImage.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

// The sprite bent around the pivot: a disc, a ring or an arc. A sliced one keeps its borders as ends and rims.
class CircleCore final : public FlowImageCore {
 public:
  // degrees; the pivot is the share of the arc that lies before the angle
  void SetAngleAndSize(float angle, float size, float pivot);
  void SetStartAngle(float degrees) { Change(startAngle, degrees); }
  void SetInnerRadius(float share) { Change(innerRadius, share); }
  void SetSegments(int count) { Change(segments, count); }
  void SetAnticlockwise(bool value) { Change(anticlockwise, value); }
  void SetObserveFillAmount(bool value) { Change(observeFillAmount, value); }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  float innerOffset = 0;  // units by which an arc is pushed outwards
  float innerRadius = 0;  // share of the outer one
  int segments = 30;
  float startAngle = 0, segmentSize = 360;  // degrees, from the right over the top
  UVSets uvSet = UVSets::Normal;
  bool anticlockwise = false;  // against the way that angles count
  bool observeFillAmount = false;

 public:
  using Authored =
      Fields<FlowImageCore, &CircleCore::innerOffset, &CircleCore::innerRadius, &CircleCore::segments,
             &CircleCore::startAngle, &CircleCore::segmentSize, &CircleCore::uvSet, &CircleCore::anticlockwise,
             &CircleCore::observeFillAmount>;
};

}  // namespace lumaro
