#pragma once
#include "engine/render/Gradient.h"
#include "engine/render/MeshRenderer.h"

namespace lumaro {

// A rectangle with a radial gradient and a variable transparency.
class RadialGradientMesh final : public Component {
 public:
  void CreateMesh(Vec3 size);  // uses its current gradient
  void CreateMesh(Vec3 size, const Gradient& gradient, Vec2 radialCenterFraction);
  float Alpha() const { return alpha; }
  void SetAlpha(float value);  // only has an effect with cloneMesh

 private:
  Ref<MeshHolder> meshFilter;
  Ref<MeshRenderer> meshRenderer;
  bool cloneMesh = false;  // true: uses its own copy of the material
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
