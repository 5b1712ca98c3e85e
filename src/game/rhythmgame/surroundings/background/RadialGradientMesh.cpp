/*
 * Builds a rectangle with a radial gradient and keeps its transparency. The longer CreateMesh
 * stores the gradient and the centre, so the shorter one can rebuild the mesh for a new size.
 */
#include "game/rhythmgame/surroundings/background/RadialGradientMesh.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "game/ui/shapes/RadialGradient.h"

namespace lumaro {

void RadialGradientMesh::CreateMesh(Vec3 size, const Gradient& newGradient, Vec2 newCenter) {
  gradient = newGradient;
  radialCenterFraction = newCenter;
  CreateMesh(size);
}

void RadialGradientMesh::CreateMesh(Vec3 size) {
  if (!meshFilter || !meshRenderer) return;
  constexpr int kHorizontalSegments = 5;
  // Created once; later calls refill the same mesh.
  if (!meshFilter->SharedMesh()) meshFilter->SetSharedMesh(Mesh::Create("RadialGradientMesh"));
  if (cloneMesh && meshRenderer->SharedMaterial()) {
    mat = Material::Copy(*meshRenderer->SharedMaterial());
    meshRenderer->SetSharedMaterial(mat);
  }
  MeshBuilder builder;
  PopulateRadialMesh(builder, size.xy(), radialCenterFraction, kHorizontalSegments, gradient);
  builder.Fill(*meshFilter->SharedMesh());
  // Needed because an alpha set before mat existed was only stored, not written to a material.
  SetAlpha(alpha);
}

void RadialGradientMesh::SetAlpha(float value) {
  static const PropertyId kAlpha = Property("_Alpha");
  alpha = value;
  if (mat) mat->values.Set(kAlpha, alpha);
}

}  // namespace lumaro
