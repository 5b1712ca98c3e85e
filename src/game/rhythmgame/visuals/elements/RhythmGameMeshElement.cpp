#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"

#include "core/text/Decimals.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace lumaro {

static const PropertyId kTintColor = Property("_TintColor");

void RhythmGameMeshElement::Initialise() {
  cacheData = rhythmGameMeshElementCache->GetOrCreateCache(*this);
  baseColor = {};
  solidColorId = Property(colourPropertyName);
  solidColorOverrideId = Property(colourOverridePropertyName);
}

void RhythmGameMeshElement::CreateMesh(float fullWidth, float upOffset) {
  CreateMesh(fullWidth, GetScaleForWidth(fullWidth) * cacheData->MeshOriginalSize().x, upOffset);
}

void RhythmGameMeshElement::CreateMesh(float fullWidth, float progressSize, float upOffset) {
  LayOut(fullWidth, progressSize, upOffset);
  GetComponent<MeshHolder>()->SetSharedMesh(cacheData->MeshFor(layout));
}

// The fixed areas have their full size if there is enough space. Otherwise all areas shrink by the same factor.
void RhythmGameMeshElement::LayOut(float fullWidth, float progressSize, float upOffset) {
  const float scale = GetScaleForWidth(fullWidth), length = scale * cacheData->MeshOriginalSize().x;
  const float fixedLength = length * cacheData->TotalNoStretchFraction();
  const float compression = fixedLength > 0 ? std::min(progressSize / fixedLength, 1.0f) : 1;
  const int stretching = cacheData->NumStretchAreas();
  const float stretchLength =
      stretching > 0 ? (progressSize - std::min(fixedLength, progressSize)) / static_cast<float>(stretching) : 0;
  layout.width = widthScale * fullWidth;
  layout.upOffset = upOffset;
  layout.Begin(-progressSize / 2);
  for (const VertexArea& area : cacheData->VertexAreas())
    layout.AddArea(area.IsStretchArea() ? stretchLength : area.FractionLength() * compression * length);
}

void RhythmGameMeshElement::CreateMeshWithFractionOfMeshCentered(
    float fixedLocation, float fullWidth, float before, float after, float upOffset) {
  mfData = {};
  mfData.fullWidth = fullWidth;
  mfData.width = widthScale * fullWidth;
  mfData.upOffset = upOffset;
  const std::vector<VertexArea>& areas = cacheData->VertexAreas();
  const float length = GetScaleForWidth(fullWidth) * cacheData->MeshOriginalSize().x;
  auto holder = std::ranges::find_if(areas, [&](const VertexArea& area) {
    return !area.IsStretchArea() && area.startFraction <= fixedLocation && fixedLocation <= area.endFraction;
  });
  if (holder == areas.end()) {
    Logger::WarnCh(
        "Interaction", Concat("CreateMeshWithFractionOfMeshCentered fixedLocation:", Decimals(fixedLocation, 2),
                              " was not in a fixedLocationVertexArea"));
    return CreateMesh(fullWidth, before + after, upOffset);
  }
  mfData.fixedLocationVertexAreaIndex = static_cast<int>(holder - areas.begin());
  for (const VertexArea& area : areas) {
    if (area.IsStretchArea()) {
      ++(area.startFraction < fixedLocation ? mfData.numStretchAreasBefore : mfData.numStretchAreasAfter);
      continue;
    }
    float split = std::clamp(fixedLocation, area.startFraction, area.endFraction);
    mfData.nonStretchProgressBeforeFullSize += (split - area.startFraction) * length;
    mfData.nonStretchProgressAfterFullSize += (area.endFraction - split) * length;
  }
  LayOutCentered(before, after);
  GetComponent<MeshHolder>()->SetSharedMesh(cacheData->MeshFor(layout));
}

void RhythmGameMeshElement::AdjustMeshWithFractionOfMeshCentered(float before, float after) {
  if (mfData.fixedLocationVertexAreaIndex < 0) LayOut(mfData.fullWidth, before + after, mfData.upOffset);
  else LayOutCentered(before, after);
  cacheData->PlaceVertices(layout, vertices);
  // After the first change, it needs its own mesh, because other elements may share the old one.
  Mesh& mesh = *GetComponent<MeshHolder>()->OwnMesh();
  mesh.SetVertices(vertices);
  mesh.RecalculateBounds();
  mesh.RecalculateNormals();
}

// If one side has too little space, both sides shrink by the same factor. This keeps the shape at the fixed location.
void RhythmGameMeshElement::LayOutCentered(float before, float after) {
  auto room = [](float size, float fullSize) { return fullSize > 0 ? std::min(size / fullSize, 1.0f) : 1; };
  const float compression = std::min(
      room(before, mfData.nonStretchProgressBeforeFullSize), room(after, mfData.nonStretchProgressAfterFullSize));
  auto stretched = [&](float size, float fullSize, int areas) {
    return areas > 0 ? (size - fullSize * compression) / static_cast<float>(areas) : 0;
  };
  const float lengthBefore = stretched(before, mfData.nonStretchProgressBeforeFullSize, mfData.numStretchAreasBefore);
  const float lengthAfter = stretched(after, mfData.nonStretchProgressAfterFullSize, mfData.numStretchAreasAfter);
  const float length = GetScaleForWidth(mfData.fullWidth) * cacheData->MeshOriginalSize().x;
  layout.width = mfData.width;
  layout.upOffset = mfData.upOffset;
  layout.Begin(-before);
  int index = 0;
  for (const VertexArea& area : cacheData->VertexAreas()) {
    float stretch = index++ < mfData.fixedLocationVertexAreaIndex ? lengthBefore : lengthAfter;
    layout.AddArea(area.IsStretchArea() ? stretch : area.FractionLength() * compression * length);
  }
}

float RhythmGameMeshElement::GetCenterProgressFractionOfFixedArea(int fixedAreaIndex) const {
  for (const VertexArea& area : cacheData->VertexAreas())
    if (!area.IsStretchArea() && fixedAreaIndex-- == 0) return area.startFraction + area.FractionLength() / 2;
  return 0;
}

void RhythmGameMeshElement::SetColor(core::Color color) {
  baseColor = color;
  auto* renderer = GetComponent<MeshRenderer>();
  renderer->GetPropertyBlock(materialPropertyBlock);
  materialPropertyBlock.Set(solidColorId, color);
  renderer->SetPropertyBlock(materialPropertyBlock);
}

void RhythmGameMeshElement::SetAlpha(float alpha) { SetColor({baseColor.r, baseColor.g, baseColor.b, alpha}); }

void RhythmGameMeshElement::SetOverrideColorFloat(float value) {
  if (value == overrideColor) return;
  overrideColor = value;
  auto* renderer = GetComponent<MeshRenderer>();
  renderer->GetPropertyBlock(materialPropertyBlock);
  materialPropertyBlock.Set(solidColorOverrideId, value);
  renderer->SetPropertyBlock(materialPropertyBlock);
}

void RhythmGameMeshElement::TintMaterial(core::Color color) {
  if (const Ref<Material>& shared = GetComponent<MeshRenderer>()->SharedMaterial())
    shared->values.Set(kTintColor, color);
}

}  // namespace lumaro
