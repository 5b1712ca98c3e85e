#include "game/componentlibrary/shapes/BlurExtension.h"

namespace lumaro {

void BlurExtension::OnLateUpdate() {
  if (!image || lastPosition == Area().AnchoredPosition()) return;
  lastPosition = Area().AnchoredPosition();
  trail.insert(trail.begin(), lastPosition);
  if (std::ssize(trail) > std::max(1, history)) trail.pop_back();
  Redraw();
}

void BlurExtension::OnPopulateMesh(MeshBuilder& mesh) {
  const std::vector<MeshBuilder::Vertex> itself = mesh.TriangleList();
  std::vector<MeshBuilder::Vertex> all;
  float left = 1;
  for (Vec2 place : trail) {
    left *= alpha;
    for (MeshBuilder::Vertex ghost : itself) {
      ghost.position = ghost.position + Vec3(place - Area().AnchoredPosition());
      ghost.color.a *= left;
      all.push_back(ghost);
    }
  }
  all.insert(all.end(), itself.begin(), itself.end());
  mesh.SetTriangleList(std::move(all));
}

}  // namespace lumaro
