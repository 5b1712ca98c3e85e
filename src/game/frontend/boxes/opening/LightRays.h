#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// The light that comes out of a box: a glow, and rays that turn slowly. Its tint's alpha is its strength.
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
