#include "game/componentlibrary/shapes/TintGroup.h"

#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

void TintGroup::SetTint(Color colour) {
  tint = colour;
  OnTintChanged.Dispatch();
  for (const Ref<Graphic>& graphic : tintedImages)
    if (graphic) graphic->SetTint(tint);
}

void TintExtension::Join(TintGroup* group) {
  if (currentTintGroup) currentTintGroup->OnTintChanged.Remove(this, &TintExtension::OnTintChanged);
  currentTintGroup = group;
  if (group) group->OnTintChanged.Add(this, &TintExtension::OnTintChanged);
  Redraw();
}

void TintExtension::OnPopulateMesh(MeshBuilder& mesh) {
  if (!currentTintGroup) return;
  for (MeshBuilder::Vertex& vertex : mesh.vertices) vertex.color = Tinted(vertex.color, currentTintGroup->Tint());
}

}  // namespace lumaro
