#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElementCache.h"

namespace lumaro {

// Stretches a mesh to the width of a lane and the length of a note. The ends and decorations of the mesh keep their
// shape. Only the areas between them are stretched. Sizes are in world units.
class RhythmGameMeshElement final : public Component {
 public:
  using Needs = MeshRenderer;
  using SplineMeshDontStretchArea = lumaro::SplineMeshDontStretchArea;

  void Initialise();  // call this once after the injection

  void CreateMesh(float fullWidth, float progressSize, float upOffset);  // centred at the object's position
  void CreateMesh(float fullWidth, float upOffset);                      // keeps the aspect ratio of the mesh
  // Places a fixed point of the mesh at the object's position. fixedLocationOnSourceMesh is its position in the mesh,
  // from 0 to 1. It must be in an area that is not stretched. The sizes are the lengths of the note before and after
  // this point.
  void CreateMeshWithFractionOfMeshCentered(float fixedLocationOnSourceMesh, float fullWidth, float progressSizeBefore,
                                            float progressSizeAfter, float upOffset);
  // Can be called in each frame.
  void AdjustMeshWithFractionOfMeshCentered(float progressSizeBefore, float progressSizeAfter);

  float WidthScale() const { return widthScale; }
  float GetScaleForWidth(float width) const { return widthScale * width / cacheData->MeshOriginalSize().z; }
  float GetHeightForWidth(float width) const { return GetScaleForWidth(width) * cacheData->MeshOriginalSize().y; }
  // The index only counts areas that are not stretched.
  float GetCenterProgressFractionOfFixedArea(int fixedAreaIndex) const;
  float NonStretchProgressBeforeFullSize() const { return mfData.nonStretchProgressBeforeFullSize; }
  float NonStretchProgressAfterFullSize() const { return mfData.nonStretchProgressAfterFullSize; }

  core::Color Color() const { return baseColor; }
  void SetColor(core::Color color);
  float Alpha() const { return baseColor.a; }
  void SetAlpha(float alpha);
  bool OverrideColor() const { return overrideColor == 0; }
  void SetOverrideColor(bool value) { SetOverrideColorFloat(value ? 0 : 1); }
  float OverrideColorFloat() const { return overrideColor; }
  void SetOverrideColorFloat(float value);  // 0: the normal look, 1: only the colour
  void SetMaterial(const Ref<Material>& material) { GetComponent<MeshRenderer>()->SetSharedMaterial(material); }
  void TintMaterial(core::Color color);  // sets "_TintColor", which affects all objects with this material
  void SetShown(bool shown) { Owner()->SetActive(shown); }

  const std::string& CacheName() const { return cacheName; }
  std::span<const SplineMeshDontStretchArea> DontStretchAreas() const { return dontStretchAreas; }
  const Ref<Mesh>& AuthoredMesh() const { return GetComponent<MeshHolder>()->SharedMesh(); }

 private:
  struct MeshWithFractionOfMeshCenteredData {
    float fullWidth = 0, width = 0, upOffset = 0;
    int fixedLocationVertexAreaIndex = -1;  // -1: no area contains the fixed location
    int numStretchAreasBefore = 0, numStretchAreasAfter = 0;
    float nonStretchProgressBeforeFullSize = 0, nonStretchProgressAfterFullSize = 0;
  };
  void LayOut(float fullWidth, float progressSize, float upOffset);
  void LayOutCentered(float progressSizeBefore, float progressSizeAfter);

  Inject<RhythmGameMeshElementCache> rhythmGameMeshElementCache;
  std::vector<SplineMeshDontStretchArea> dontStretchAreas;
  std::string cacheName;  // empty: does not share its data
  float widthScale = 1;
  // The names that the material's shader has for these two values.
  std::string colourPropertyName = "_SolidColor", colourOverridePropertyName = "_SolidColorOverride";

  Ref<RhythmGameMeshElementCacheData> cacheData;
  MeshWithFractionOfMeshCenteredData mfData;
  MeshLayout layout;
  std::vector<Vec3> vertices;
  core::Color baseColor;
  float overrideColor = 0;
  PropertyBlock materialPropertyBlock;
  PropertyId solidColorId = 0, solidColorOverrideId = 0;  // set by Initialise

 public:
  using Authored =
      Fields<Component, &RhythmGameMeshElement::dontStretchAreas, &RhythmGameMeshElement::cacheName,
             &RhythmGameMeshElement::widthScale, &RhythmGameMeshElement::colourPropertyName,
             &RhythmGameMeshElement::colourOverridePropertyName>;
};

}  // namespace lumaro
