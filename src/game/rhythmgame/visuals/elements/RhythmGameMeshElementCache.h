#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class RhythmGameMeshElement;

// A part of a mesh that keeps its proportions when a note is drawn longer, as shares of the mesh's length.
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

// A mesh as wide and long as a note, in world units: x across, y up, z along the track from `start` on.
struct MeshLayout {
  float width = 0, upOffset = 0, start = 0;
  std::vector<float> areaLengths;
  bool IsLike(const MeshLayout& other) const;  // nobody could see a difference
};

// What elements need to know of a mesh to draw it at any size. The mesh was cut straight: x along, y up, z across.
class RhythmGameMeshElementCacheData final : public Object {
 public:
  RhythmGameMeshElementCacheData(const Mesh& authored, std::span<const SplineMeshDontStretchArea> dontStretchAreas);

  Vec3 MeshOriginalSize() const { return meshOriginalSize; }
  const std::vector<VertexArea>& VertexAreas() const { return vertexAreas; }
  float TotalNoStretchFraction() const { return totalNoStretchFraction; }
  int NumStretchAreas() const { return numStretchAreas; }

  void PlaceVertices(const MeshLayout& layout, std::vector<Vec3>& vertices) const;
  // A song has hundreds of notes, but only a few lengths of them: equal ones share a mesh.
  Ref<Mesh> MeshFor(const MeshLayout& layout);

 private:
  void SetupAreas(std::span<const SplineMeshDontStretchArea> dontStretchAreas);

  struct VertexPlace {
    Vec3 fraction;  // of the mesh's box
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

// The same for all elements of one cache name: whoever comes first decides how their mesh stretches.
class RhythmGameMeshElementCache final : public Object, public IDiDestroyedHandler {
 public:
  Ref<RhythmGameMeshElementCacheData> GetOrCreateCache(const RhythmGameMeshElement& element);
  void OnDiDestroyed() override { cache.clear(); }

 private:
  OrderedMap<std::string, Ref<RhythmGameMeshElementCacheData>> cache;
};

}  // namespace lumaro
