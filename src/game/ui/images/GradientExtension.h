#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// A rectangle whose colour runs between its four corners.
class GradientExtension final : public Graphic {
 public:
  void SetColours(Color topLeft, Color topRight, Color bottomLeft, Color bottomRight);
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Color topLeft, topRight, bottomLeft, bottomRight;

 public:
  using Authored = Fields<Graphic, &GradientExtension::topLeft, &GradientExtension::topRight, &GradientExtension::bottomLeft, &GradientExtension::bottomRight>;
};

}  // namespace lumaro
