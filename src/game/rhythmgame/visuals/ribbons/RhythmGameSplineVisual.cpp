#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisual.h"

#include "engine/render/Mesh.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"

namespace lumaro {

static constexpr int kVectors = RhythmGameSplineMeshFactory::NumShaderVectorsPerSection;
static const PropertyId kVectorList = Property("_Vectors");

static Vec2 Mix(Vec2 a, Vec2 b, float share) { return a + (b - a) * share; }

void RibbonLayer::GoOnTo(const RibbonCut& cut) {
  std::vector<Vec4>& vectors = values.List(kVectorList);
  const std::size_t first = static_cast<std::size_t>(section++) * kVectors;
  if (vectors.size() < first + kVectors) vectors.resize(first + kVectors);
  vectors[first] = {last.direction, cut.direction, 0, 0};
  vectors[first + 1] = {last.left.x, last.left.y, last.right.x, last.right.y};
  vectors[first + 2] = {cut.left.x, cut.left.y, cut.right.x, cut.right.y};
  last = cut;
}

// Does the calculation of the shader once on the processor.
void RibbonLayer::LayMesh(float speed) {
  auto* holder = renderer->GetComponent<MeshHolder>();
  if (!holder->SharedMesh()) return;  // there are no pieces for a rim
  Mesh& mesh = *holder->OwnMesh();
  const std::vector<Vec4>& vectors = values.List(kVectorList);
  std::vector<Vec3> places(mesh.Vertices().begin(), mesh.Vertices().end()),
      normals(mesh.Normals().begin(), mesh.Normals().end());
  std::vector<Vec4> times(mesh.Uv(1).begin(), mesh.Uv(1).end());
  for (std::size_t i = 0; i < places.size(); ++i) {
    const Vec4* way = &vectors.at(static_cast<std::size_t>(times[i].x) * kVectors);
    const float across = std::clamp(mesh.Uv(2)[i].x, 0.0f, 1.0f), along = std::clamp(mesh.Uv(2)[i].y, 0.0f, 1.0f);
    const Vec2 start = Mix({way[1].x, way[1].y}, {way[1].z, way[1].w}, across),
               end = Mix({way[2].x, way[2].y}, {way[2].z, way[2].w}, across);
    const Vec2 place = Mix(start, end, along);
    const float turn = way[0].x + (way[0].y - way[0].x) * along, x = normals[i].x, z = normals[i].z;
    places[i] = {place.x, places[i].y, place.y};
    normals[i] = {std::cos(turn) * x - std::sin(turn) * z, normals[i].y, std::sin(turn) * x + std::cos(turn) * z};
    times[i] = {place.y / speed, 0, 0, 0};
  }
  mesh.SetVertices(places);
  mesh.SetNormals(normals);
  mesh.SetUv(1, times);
  mesh.RecalculateBounds();
}

}  // namespace lumaro
