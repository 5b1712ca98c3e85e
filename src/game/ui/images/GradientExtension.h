#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Four colours that several gradients share. It is a component of the same template or of another one:
//   "gradientAsset": "@Colours"        "gradientAsset": "Managed/gradients/Sea"
class GradientAsset final : public Component {
 public:
  Color topLeft, topRight, bottomLeft, bottomRight;
  using Authored = Fields<Component, &GradientAsset::topLeft, &GradientAsset::topRight, &GradientAsset::bottomLeft,
                          &GradientAsset::bottomRight>;
};

// Colours the mesh of an image with a gradient between its four corners.
class GradientExtension final : public FlowImageMutator {
 public:
  void SetColours(Color topLeft, Color topRight, Color bottomLeft, Color bottomRight);
  const Ref<GradientAsset>& GetGradientAsset() const { return gradientAsset; }
  void SetGradientAsset(const Ref<GradientAsset>& asset);  // replaces the component's own colours
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  Ref<GradientAsset> gradientAsset;
  Color topLeft, topRight, bottomLeft, bottomRight;

 public:
  using Authored =
      Fields<FlowImageMutator, &GradientExtension::gradientAsset, &GradientExtension::topLeft,
             &GradientExtension::topRight, &GradientExtension::bottomLeft, &GradientExtension::bottomRight>;
};

}  // namespace lumaro
