#pragma once
#include "game/ui/shapes/FlowImage.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

// Draws the sprite as a bent strip. Each column is rotated around the pivot by an angle that grows with its distance
// from the centre.
class BendCore final : public FlowImageCore {
 public:
  void SetAngle(float degrees) { Change(angle, degrees); }
  void SetDist(float units) { Change(dist, units); }
  void SetSegments(int count) { Change(segments, count); }
  void SetPadding(Padding value) { Change(padding, value); }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  int segments = 20;            // the number of columns
  float angle = 0, dist = 100;  // a column at the distance "dist" is rotated by "angle" degrees
  UVSets uvSet = UVSets::Normal;
  Padding padding;

 public:
  using Authored = Fields<FlowImageCore, &BendCore::segments, &BendCore::angle, &BendCore::dist, &BendCore::uvSet,
                          &BendCore::padding>;
};

}  // namespace lumaro
