#pragma once
#include "engine/render/Gradient.h"
#include "engine/ui/Graphic.h"

namespace lumaro {

// A soft light behind a box or a case, in its colours. The gradient goes from the edge to the middle.
class SoftLight final : public Graphic {
 public:
  void SetGradient(const Gradient& value);
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Gradient gradient;

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
