#pragma once
#include "engine/render/Gradient.h"
#include "engine/render/MeshRenderer.h"

namespace lumaro {

// A rectangle coloured from a point outwards, of which more or less can be seen through.
class RadialGradientMesh final : public Component {
 public:
  void CreateMesh(Vec3 size);  // with the gradient that it has
  void CreateMesh(Vec3 size, const Gradient& gradient, Vec2 radialCenterFraction);
  float Alpha() const { return alpha; }
  void SetAlpha(float value);  // seen only with cloneMesh

 private:
  Ref<MeshHolder> meshFilter;
  Ref<MeshRenderer> meshRenderer;
  bool cloneMesh = false;  // its material is its own
  Gradient gradient;
  Vec2 radialCenterFraction{0.5f, 0.5f};
  float alpha = 1;
  Ref<Material> mat;

 public:
  using Authored =
      Fields<Component, &RadialGradientMesh::meshFilter, &RadialGradientMesh::meshRenderer,
             &RadialGradientMesh::cloneMesh, &RadialGradientMesh::gradient, &RadialGradientMesh::radialCenterFraction>;
};

}  // namespace lumaro
