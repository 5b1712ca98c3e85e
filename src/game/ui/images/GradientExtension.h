#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Colours whatever its image has drawn, from each of four corners to the others.
class GradientExtension final : public FlowImageMutator {
 public:
  void SetColours(Color topLeft, Color topRight, Color bottomLeft, Color bottomRight);
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  Color topLeft, topRight, bottomLeft, bottomRight;

 public:
  using Authored = Fields<FlowImageMutator, &GradientExtension::topLeft, &GradientExtension::topRight,
                          &GradientExtension::bottomLeft, &GradientExtension::bottomRight>;
};

}  // namespace lumaro
