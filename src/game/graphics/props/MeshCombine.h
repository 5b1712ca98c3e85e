#pragma once
#include <span>

#include "engine/render/MeshHolder.h"

namespace lumaro {

// Makes one mesh of many that have the same material and never move: the graphics chip draws it at once.
struct MeshCombine {
  // All below an object, in so many parts. 0: they stay as they are. The new objects lie beside it; the old ones
  // remain, and are the caller's to hide.
  static void MeshCombiner(SceneObject& go, int combineChunks, int decPlaces = 6);
  // More than 5 decimals: the vertices are not rounded.
  static void Combine(std::span<const Ref<MeshHolder>> filters, const Ref<Transform>& parent, int decPlaces = 6);
  static Vec3 RoundedVector(Vec3 inputVector, int decPlaces);  // halves go to the even neighbour
};

}  // namespace lumaro
