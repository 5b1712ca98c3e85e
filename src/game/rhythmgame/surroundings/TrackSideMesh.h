#pragma once
#include "engine/render/MeshHolder.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

// A band beside the track, from its edge outwards: u runs from 0 at the edge to 1, v from 0 at the player to 1.
class TrackSideMesh final {
 public:
  static constexpr int NUM_SEGMENTS = 32;
  explicit TrackSideMesh(const char* name) : name(name) {}

  void Begin() {
    vertices.clear();
    uvs.clear();
    triangles.clear();
  }
  // To the right, or with -1 to the left. The far end fades with the track, so a band may begin further down.
  void Add(const TrackSplineData& track, float way, float innerDistance, float outerDistance, float startProgress);
  void Show(MeshHolder* holder);  // in its mesh, made at first

 private:
  const char* name;
  Ref<Mesh> mesh;
  std::vector<Vec3> vertices;
  std::vector<Vec4> uvs;
  std::vector<int> triangles;
};

}  // namespace lumaro
