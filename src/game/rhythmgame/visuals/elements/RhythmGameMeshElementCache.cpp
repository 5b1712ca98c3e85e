#include "game/rhythmgame/visuals/elements/RhythmGameMeshElementCache.h"

#include "engine/render/Mesh.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"

namespace lumaro {

static constexpr float kEpsilon = 1e-6f;

bool MeshLayout::IsLike(const MeshLayout& other) const {
  auto near = [](float a, float b) { return std::abs(a - b) < 1e-4f; };
  return near(width, other.width) && near(upOffset, other.upOffset) &&
         std::ranges::equal(areaBorders, other.areaBorders, near);
}

RhythmGameMeshElementCacheData::RhythmGameMeshElementCacheData(
    const Mesh& authored, std::span<const SplineMeshDontStretchArea> dontStretchAreas)
    : originalMesh(Mesh::Copy(authored)), meshOriginalSize(authored.Box().extents * 2) {
  SetupAreas(dontStretchAreas);
  const Vec3 low = authored.Box().center - authored.Box().extents, size = meshOriginalSize;
  auto share = [](float at, float from, float length) {
    return length > 0 ? std::clamp((at - from) / length, 0.0f, 1.0f) : 0;
  };
  for (Vec3 vertex : authored.Vertices()) {
    VertexPlace place;
    place.fraction = {share(vertex.x, low.x, size.x), share(vertex.y, low.y, size.y), share(vertex.z, low.z, size.z)};
    auto area = std::ranges::find_if(
        vertexAreas, [&](const VertexArea& each) { return place.fraction.x <= each.endFraction + kEpsilon; });
    place.area = static_cast<int>(std::min<std::ptrdiff_t>(area - vertexAreas.begin(), std::ssize(vertexAreas) - 1));
    const VertexArea& within = vertexAreas[place.area];
    if (within.FractionLength() > 0)
      place.fractionInArea = (place.fraction.x - within.startFraction) / within.FractionLength();
    vertexPlaces.push_back(place);
  }
}

void RhythmGameMeshElementCacheData::SetupAreas(std::span<const SplineMeshDontStretchArea> dontStretchAreas) {
  using enum VertexArea::StretchType;
  float end = 0;
  for (const SplineMeshDontStretchArea& kept : dontStretchAreas) {
    if (kept.StartFraction < end || kept.EndFraction <= kept.StartFraction)
      Logger::ErrorCh(
          "Interaction", 0,
          Concat("Not all Vertex were added to vertexAreas. Mesh '", originalMesh->Name(),
                 "': areas that do not stretch overlap or stand in the wrong order"));
    if (kept.StartFraction > 0) vertexAreas.push_back({Stretch, end, kept.StartFraction});
    vertexAreas.push_back({NoStretch, kept.StartFraction, kept.EndFraction});
    end = kept.EndFraction;
  }
  if (end < 1) vertexAreas.push_back({Stretch, end, 1});
  for (const VertexArea& area : vertexAreas) {
    if (area.IsStretchArea()) ++numStretchAreas;
    else totalNoStretchFraction += area.FractionLength();
  }
}

void RhythmGameMeshElementCacheData::PlaceVertices(const MeshLayout& layout, std::vector<Vec3>& vertices) const {
  const float height = layout.width / meshOriginalSize.z * meshOriginalSize.y;
  vertices.resize(vertexPlaces.size());
  for (std::size_t i = 0; i < vertices.size(); ++i) {
    const VertexPlace& place = vertexPlaces[i];
    const float start = layout.areaBorders[place.area], end = layout.areaBorders[place.area + 1];
    vertices[i] = {layout.width * (0.5f - place.fraction.z), layout.upOffset + height * place.fraction.y,
                   start + (end - start) * place.fractionInArea};
  }
}

Ref<Mesh> RhythmGameMeshElementCacheData::MeshFor(const MeshLayout& layout) {
  for (auto& [made, mesh] : meshes)
    if (made.IsLike(layout)) return mesh;
  std::vector<Vec3> vertices;
  PlaceVertices(layout, vertices);
  Ref<Mesh> mesh = Mesh::Copy(*originalMesh);
  mesh->SetVertices(vertices);
  mesh->RecalculateBounds();
  mesh->RecalculateNormals();
  meshes.emplace_back(layout, mesh);
  return mesh;
}

Ref<RhythmGameMeshElementCacheData> RhythmGameMeshElementCache::GetOrCreateCache(const RhythmGameMeshElement& element) {
  auto analyse = [&] {
    return New<RhythmGameMeshElementCacheData>(*element.AuthoredMesh(), element.DontStretchAreas());
  };
  if (element.CacheName().empty()) return analyse();
  Ref<RhythmGameMeshElementCacheData>& shared = cache[element.CacheName()];
  if (!shared) shared = analyse();
  return shared;
}

}  // namespace lumaro
