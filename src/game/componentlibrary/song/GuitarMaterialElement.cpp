#include "game/componentlibrary/song/GuitarMaterialElement.h"

#include "engine/render/Renderer.h"

namespace lumaro {

void GuitarMaterialElement::SetupMaterial() {
  if (auto* renderer = GetComponent<Renderer>())
    materialProvider->GiveMaterials(*renderer, materialType, materialTypes);
}

}  // namespace lumaro
