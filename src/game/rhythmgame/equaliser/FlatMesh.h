#pragma once
#include "engine/render/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

enum class Axis { X, Y, Z };

// A shape that an artist has modelled in space, and how it lies on a canvas.
struct FlatMesh {
  Ref<engine::Mesh> Mesh;
  Axis ModelAxisUsedForX = Axis::X, ModelAxisUsedForY = Axis::Z;
  bool FlipX = true, FlipY = true;
  bool PreserveAspect = false;

  // its vertices, when it fills a rectangle of that size; none without a mesh
  std::vector<Vec2> PointsIn(Vec2 size) const;

  using Authored = Fields<void, &FlatMesh::Mesh, &FlatMesh::ModelAxisUsedForX, &FlatMesh::ModelAxisUsedForY,
                          &FlatMesh::FlipX, &FlatMesh::FlipY, &FlatMesh::PreserveAspect>;
};

}  // namespace lumaro
