/*
 * Draws a bar 5 units thick across the middle of its rectangle, and compares the label's tint
 * after each update so that only a new colour rebuilds the mesh.
 */
#include "game/ui/widgets/StrikeLine.h"

#include "engine/ui/Label.h"
#include "game/ui/widgets/ShapeMesh.h"

namespace lumaro {

void StrikeLine::OnLateUpdate() {
  auto* text = GetComponentInParent<Label>();
  if (!text || text->Tint() == shown) return;
  shown = text->Tint();
  MarkVerticesDirty();
}

void StrikeLine::PopulateMesh(MeshBuilder& mesh) {
  constexpr float kWidth = 5;
  const core::Rect rect = Area().Rect();
  ShapeMesh(mesh, *this).Fill({rect.x, rect.Center().y - kWidth / 2, rect.width, kWidth}, 0, shown);
}

}  // namespace lumaro
