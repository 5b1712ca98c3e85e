#pragma once
#include "engine/render/MeshBuilder.h"
#include "engine/ui/Graphic.h"

namespace lumaro {

// Draws a mesh of folded paper in a rectangle of the UI. The mesh is one unit wide and high. It is stretched to the
// rectangle that the element has when it is created.
class LowPolyWavesUIElement final : public Graphic {
 public:
  Ref<engine::Mesh> mesh;
  float rgbScale = 0.1f;  // strength of the vertex colours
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
