#pragma once
#include "game/ui/shapes/FlowImage.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

// The sprite as a strip that curls: each column is turned about the pivot, the more the farther it is from the middle.
class BendCore final : public FlowImageCore {
 public:
  void SetAngle(float degrees) { Change(angle, degrees); }
  void SetDist(float units) { Change(dist, units); }
  void SetSegments(int count) { Change(segments, count); }
  void SetPadding(Padding value) { Change(padding, value); }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  int segments = 20;            // columns
  float angle = 0, dist = 100;  // so many degrees, so far from the middle
  UVSets uvSet = UVSets::Normal;
  Padding padding;

 public:
  using Authored = Fields<FlowImageCore, &BendCore::segments, &BendCore::angle, &BendCore::dist, &BendCore::uvSet,
                          &BendCore::padding>;
};

}  // namespace lumaro
