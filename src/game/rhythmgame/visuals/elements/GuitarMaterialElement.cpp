#include "game/rhythmgame/visuals/elements/GuitarMaterialElement.h"

#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace lumaro {

void GuitarMaterialElement::SetupMaterial() {
  auto* renderer = GetComponent<Renderer>();
  if (!renderer) return;
  if (materialType != RhythmGameMaterialType::None)
    renderer->SetSharedMaterial(materialProvider->GetMaterial(materialType));
  if (materialTypes.empty()) return;
  std::vector<Ref<Material>> materials;
  for (RhythmGameMaterialType type : materialTypes) materials.push_back(materialProvider->GetMaterial(type));
  renderer->SetSharedMaterials(std::move(materials));
}

}  // namespace lumaro
