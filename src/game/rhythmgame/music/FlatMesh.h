#pragma once
#include "engine/render/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

enum class Axis { X, Y, Z };

// A 3D model that is drawn as a flat shape on a canvas, and the axes for it.
struct FlatMesh {
  Ref<engine::Mesh> Mesh;
  Axis ModelAxisUsedForX = Axis::X, ModelAxisUsedForY = Axis::Z;
  bool FlipX = true, FlipY = true;
  bool PreserveAspect = false;

  // Returns the vertices for a rectangle of this size; empty without a mesh. The image that shows them can preserve the
  // aspect, too.
  std::vector<Vec2> PointsIn(Vec2 size, bool imagePreservesAspect) const;

  using Authored = Fields<void, &FlatMesh::Mesh, &FlatMesh::ModelAxisUsedForX, &FlatMesh::ModelAxisUsedForY,
                          &FlatMesh::FlipX, &FlatMesh::FlipY, &FlatMesh::PreserveAspect>;
};

}  // namespace lumaro
