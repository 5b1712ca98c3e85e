#pragma once
#include "engine/render/MeshHolder.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

// A strip along the edge of the track. u is 0 at the edge and 1 at the outer side. v is 0 at the player and 1 at the
// far end.
class TrackSideMesh final {
 public:
  static constexpr int NUM_SEGMENTS = 32;
  explicit TrackSideMesh(const char* name) : name(name) {}

  void Begin() {
    vertices.clear();
    uvs.clear();
    triangles.clear();
  }
  // way: 1 is the right side, -1 the left. The strip can start after the far end, because the track fades out there.
  void Add(const TrackSplineData& track, float way, float innerDistance, float outerDistance, float startProgress);
  void Show(MeshHolder* holder);  // copies the data to its mesh, which is created in the first call

 private:
  const char* name;
  Ref<Mesh> mesh;
  std::vector<Vec3> vertices;
  std::vector<Vec4> uvs;
  std::vector<int> triangles;
};

}  // namespace lumaro
