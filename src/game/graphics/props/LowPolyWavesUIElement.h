#pragma once
#include "engine/render/MeshBuilder.h"
#include "engine/ui/Graphic.h"

namespace lumaro {

// A mesh of folded paper in a rectangle of the UI. The mesh has the size of one unit and fills the rectangle that the
// element is made with.
class LowPolyWavesUIElement final : public Graphic {
 public:
  Ref<engine::Mesh> mesh;
  float rgbScale = 0.1f;  // how much the colours of its corners show
  void OnCreated() override;
  void PopulateMesh(MeshBuilder& builder) override;
  static Vec3 ScalePosition(Vec3 position, Vec3 scale) { return position * scale; }

 private:
  std::vector<MeshBuilder::Vertex> vertices;
  std::vector<int> indices;

 public:
  using Authored = Fields<Graphic, &LowPolyWavesUIElement::mesh, &LowPolyWavesUIElement::rgbScale>;
};

}  // namespace lumaro
