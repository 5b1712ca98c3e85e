#pragma once
#include <span>

#include "engine/render/MeshHolder.h"

namespace lumaro {

// Combines meshes that have the same material and never move, so that the graphics chip draws them in one step.
struct MeshCombine {
  // Combines all meshes below an object into `combineChunks` parts; 0 combines nothing. The new objects become siblings
  // of the object. The old ones remain visible until the caller hides them.
  static void MeshCombiner(SceneObject& go, int combineChunks, int decPlaces = 6);
  // With more than 5 decimal places the vertices are not rounded.
  static void Combine(std::span<const Ref<MeshHolder>> filters, const Ref<Transform>& parent, int decPlaces = 6);
  static Vec3 RoundedVector(Vec3 inputVector, int decPlaces);  // rounds halves to the even neighbour
};

}  // namespace lumaro
