#pragma once
#include "core/geometry/Vec.h"
#include "engine/render/MeshRenderer.h"

namespace lumaro {

// A cut across a ribbon, at one point of its path. World units on the path.
struct RibbonCut {
  float direction = 0;  // of the path: radians from the x axis
  Vec2 left, right;
};

// One layer of a ribbon, and where on the path its sections lie.
class RibbonLayer final {
 public:
  void Begin(const RibbonCut& cut) {
    section = 0;
    last = cut;
  }
  void JumpTo(const RibbonCut& cut) { last = cut; }
  void GoOnTo(const RibbonCut& cut);  // a section, which begins where the one before ended
  void LayMesh(float speed);          // for devices on which the shader does not; units of the path a second

  Ref<MeshRenderer> renderer;
  Ref<Mesh> pile;                        // of its sections
  float frontLength = 0, endLength = 0;  // lanes. What lies between its ends is stretched.
  PropertyBlock values;

 private:
  RibbonCut last;
  int section = 0;

 public:
  using Authored =
      Fields<void, &RibbonLayer::renderer, &RibbonLayer::pile, &RibbonLayer::frontLength, &RibbonLayer::endLength>;
};

// What a ribbon is made of, from the track up. The rim may be missing.
struct RhythmGameSplineVisual {
  RibbonLayer base, rim, inner, haze;  // the inner one begins with the head, the last with the light around it
  using Authored = Fields<void, &RhythmGameSplineVisual::base, &RhythmGameSplineVisual::rim,
                          &RhythmGameSplineVisual::inner, &RhythmGameSplineVisual::haze>;
};

}  // namespace lumaro
