#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElementCache.h"

namespace lumaro {

// A piece of a note that was cut once and is drawn as wide as its lane and as long as the note. Ends and decorations
// keep their shape; what may stretch takes up the difference. Sizes are world units.
class RhythmGameMeshElement final : public Component {
 public:
  using Needs = MeshRenderer;
  using SplineMeshDontStretchArea = lumaro::SplineMeshDontStretchArea;

  void Initialise();  // once, after injection

  void CreateMesh(float fullWidth, float progressSize, float upOffset);  // centred on the object
  void CreateMesh(float fullWidth, float upOffset);                      // with the proportions as cut
  // The point that lies at this share of the mesh as cut comes to lie on the object, which must be in an area that does
  // not stretch: so much of the note lies before it, and so much after.
  void CreateMeshWithFractionOfMeshCentered(float fixedLocationOnSourceMesh, float fullWidth, float progressSizeBefore,
                                            float progressSizeAfter, float upOffset);
  void AdjustMeshWithFractionOfMeshCentered(float progressSizeBefore, float progressSizeAfter);  // in any frame

  float WidthScale() const { return widthScale; }
  float GetScaleForWidth(float width) const { return widthScale * width / cacheData->MeshOriginalSize().z; }
  float GetHeightForWidth(float width) const { return GetScaleForWidth(width) * cacheData->MeshOriginalSize().y; }
  float GetCenterProgressFractionOfFixedArea(int fixedAreaIndex) const;  // of those that do not stretch
  float NonStretchProgressBeforeFullSize() const { return mfData.nonStretchProgressBeforeFullSize; }
  float NonStretchProgressAfterFullSize() const { return mfData.nonStretchProgressAfterFullSize; }

  core::Color Color() const { return baseColor; }
  void SetColor(core::Color color);
  float Alpha() const { return baseColor.a; }
  void SetAlpha(float alpha);
  bool OverrideColor() const { return overrideColor == 0; }
  void SetOverrideColor(bool value) { SetOverrideColorFloat(value ? 0 : 1); }
  float OverrideColorFloat() const { return overrideColor; }
  void SetOverrideColorFloat(float value);  // 0: as painted, 1: nothing but the colour
  void SetMaterial(const Ref<Material>& material) { GetComponent<MeshRenderer>()->SetSharedMaterial(material); }
  void TintMaterial(core::Color color);  // "_TintColor": shows on everything that shares its material
  void SetShown(bool shown) { Owner()->SetActive(shown); }

  const std::string& CacheName() const { return cacheName; }
  std::span<const SplineMeshDontStretchArea> DontStretchAreas() const { return dontStretchAreas; }
  const Ref<Mesh>& AuthoredMesh() const { return GetComponent<MeshHolder>()->SharedMesh(); }

 private:
  struct MeshWithFractionOfMeshCenteredData {
    float fullWidth = 0, width = 0, upOffset = 0;
    int fixedLocationVertexAreaIndex = -1;  // -1: none holds the fixed location
    int numStretchAreasBefore = 0, numStretchAreasAfter = 0;
    float nonStretchProgressBeforeFullSize = 0, nonStretchProgressAfterFullSize = 0;
  };
  void LayOut(float fullWidth, float progressSize, float upOffset);
  void LayOutCentered(float progressSizeBefore, float progressSizeAfter);

  Inject<RhythmGameMeshElementCache> rhythmGameMeshElementCache;
  std::vector<SplineMeshDontStretchArea> dontStretchAreas;
  std::string cacheName;  // empty: shared with nobody
  float widthScale = 1;

  Ref<RhythmGameMeshElementCacheData> cacheData;
  MeshWithFractionOfMeshCenteredData mfData;
  MeshLayout layout;
  std::vector<Vec3> vertices;
  core::Color baseColor;
  float overrideColor = 0;
  PropertyBlock materialPropertyBlock;

 public:
  using Authored = Fields<Component, &RhythmGameMeshElement::dontStretchAreas, &RhythmGameMeshElement::cacheName,
                          &RhythmGameMeshElement::widthScale>;
};

}  // namespace lumaro
