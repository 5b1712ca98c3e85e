/*
 * Turns points of the track into a strip of quads and hands it to a mesh. Several strips can be
 * added between Begin and Show, and they share one mesh.
 */
#include "game/rhythmgame/surroundings/TrackSideMesh.h"

#include "engine/render/Mesh.h"

namespace lumaro {

void TrackSideMesh::Add(const TrackSplineData& track, float way, float innerDistance, float outerDistance,
                        float startProgress) {
  bool isFirst = true;
  for (const auto& point : track.GetPointsBestToVisuallyRepresentTrack(NUM_SEGMENTS, startProgress, 1)) {
    const int added = static_cast<int>(vertices.size());
    for (float across : {0.0f, 1.0f}) {
      vertices.push_back(point.position + point.side * (way * (across == 0 ? innerDistance : outerDistance)));
      uvs.push_back({across, 1 - point.progress, 0, 0});
    }
    // The first pair of vertices has no pair before it, so separate strips are not joined.
    if (std::exchange(isFirst, false)) continue;
    // Joins this pair to the previous one: with added = 2, the triangles are 0, 1, 2 and 1, 3, 2.
    triangles.insert(triangles.end(), {added - 2, added - 1, added, added - 1, added + 1, added});
  }
}

void TrackSideMesh::Show(MeshHolder* holder) {
  if (!mesh) mesh = Mesh::Create(name);
  mesh->Clear();
  mesh->SetVertices(vertices);
  mesh->SetUv(0, uvs);
  mesh->SetTriangles(triangles);
  mesh->RecalculateBounds();
  if (holder) holder->SetSharedMesh(mesh);
}

}  // namespace lumaro
