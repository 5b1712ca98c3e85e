#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class RhythmGameMeshElement;

// A part of a mesh that is not stretched with the length of a note. The values are shares of the mesh's length.
struct SplineMeshDontStretchArea {
  float StartFraction = 0, EndFraction = 1;
  using Authored = Fields<void, &SplineMeshDontStretchArea::StartFraction, &SplineMeshDontStretchArea::EndFraction>;
};

struct VertexArea {
  enum class StretchType { Stretch, NoStretch };
  StretchType stretchType = StretchType::Stretch;
  float startFraction = 0, endFraction = 1;
  float FractionLength() const { return endFraction - startFraction; }
  bool IsStretchArea() const { return stretchType == StretchType::Stretch; }
};

// The shape of a mesh for a certain note, in world units. x goes across the track, y up, and z along the track.
struct MeshLayout {
  float width = 0, upOffset = 0;
  std::vector<float> areaBorders;  // the z where the first area begins, and where each area ends
  void Begin(float start) { areaBorders.assign(1, start); }
  void AddArea(float length) { areaBorders.push_back(areaBorders.back() + length); }
  bool IsLike(const MeshLayout& other) const;  // true if the difference would not be visible
};

// The data that is needed to stretch a mesh to any size. In the original mesh, x is the length, y is the height and z
// is the width.
class RhythmGameMeshElementCacheData final : public Object {
 public:
  RhythmGameMeshElementCacheData(const Mesh& authored, std::span<const SplineMeshDontStretchArea> dontStretchAreas);

  Vec3 MeshOriginalSize() const { return meshOriginalSize; }
  const std::vector<VertexArea>& VertexAreas() const { return vertexAreas; }
  float TotalNoStretchFraction() const { return totalNoStretchFraction; }
  int NumStretchAreas() const { return numStretchAreas; }

  void PlaceVertices(const MeshLayout& layout, std::vector<Vec3>& vertices) const;
  // Returns a shared mesh. A song has hundreds of notes, but only a few different lengths.
  Ref<Mesh> MeshFor(const MeshLayout& layout);

 private:
  void SetupAreas(std::span<const SplineMeshDontStretchArea> dontStretchAreas);

  struct VertexPlace {
    Vec3 fraction;  // the position within the bounds of the mesh
    int area = 0;
    float fractionInArea = 0;
  };
  Ref<Mesh> originalMesh;
  Vec3 meshOriginalSize;
  std::vector<VertexArea> vertexAreas;  // in order, from 0 to 1
  float totalNoStretchFraction = 0;
  int numStretchAreas = 0;
  std::vector<VertexPlace> vertexPlaces;
  std::vector<std::pair<MeshLayout, Ref<Mesh>>> meshes;
};

// Stores one entry for each cacheName. The first element with this name defines which areas are stretched.
class RhythmGameMeshElementCache final : public Object, public IDiDestroyedHandler {
 public:
  Ref<RhythmGameMeshElementCacheData> GetOrCreateCache(const RhythmGameMeshElement& element);
  void OnDiDestroyed() override { cache.clear(); }

 private:
  OrderedMap<std::string, Ref<RhythmGameMeshElementCacheData>> cache;
};

}  // namespace lumaro
