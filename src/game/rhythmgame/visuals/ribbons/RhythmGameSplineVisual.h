#pragma once
#include "core/math/Vec.h"
#include "engine/render/MeshRenderer.h"

namespace lumaro {

// The two edges of a ribbon at a point of its path, in world units.
struct RibbonCut {
  float direction = 0;  // the direction of the path, in radians from the x axis
  Vec2 left, right;
};

// One layer of a ribbon, and the positions of its sections on the path.
class RibbonLayer final {
 public:
  void Begin(const RibbonCut& cut) {
    section = 0;
    last = cut;
  }
  void JumpTo(const RibbonCut& cut) { last = cut; }
  void GoOnTo(const RibbonCut& cut);  // adds a section that starts at the end of the last one
  void LayMesh(float speed);          // for devices without the shader; speed is in world units per second

  Ref<MeshRenderer> renderer;
  float frontLength = 0, endLength = 0;  // in lane widths; only the part between the ends is stretched
  PropertyBlock values;

 private:
  RibbonCut last;
  int section = 0;

 public:
  using Authored = Fields<void, &RibbonLayer::renderer>;
};

// The layers of a ribbon, from bottom to top.
struct RhythmGameSplineVisual {
  RibbonLayer base, rim, inner, haze;  // "inner" starts with the part under the finger, "haze" with the glow around it
  using Authored = Fields<void, &RhythmGameSplineVisual::base, &RhythmGameSplineVisual::rim,
                          &RhythmGameSplineVisual::inner, &RhythmGameSplineVisual::haze>;
};

}  // namespace lumaro
