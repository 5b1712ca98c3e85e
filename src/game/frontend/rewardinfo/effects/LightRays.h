#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Draws the light that comes out of a box: a glow, and rays that rotate slowly. The alpha of `color` sets the
// brightness.
class LightRays final : public Graphic {
 public:
  void OnUpdate() override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float turn = 0;  // radians

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
