/*
 * Copies a mesh into UI vertices once, in OnCreated. PopulateMesh hands out that copy, so the mesh
 * and the size have to be set before the element is created. The strength of the colours is not
 * part of the copy: it goes to the material whenever the element is populated.
 */
#include "game/componentlibrary/props/LowPolyWavesUIElement.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace lumaro {

// Rounds to one of the 255 steps in which colours are stored.
static float Stepped(float share) { return std::nearbyint(std::clamp(share, 0.0f, 1.0f) * 255) / 255; }

void LowPolyWavesUIElement::OnCreated() {
  if (!mesh) return;
  const Vec2 size = Area().Rect().Size();
  const std::span<const Vec4> first = mesh->Uv(0), second = mesh->Uv(1), tints = mesh->Uv(2);
  auto flat = [](std::span<const Vec4> uv, std::size_t i) { return i < uv.size() ? Vec4{uv[i].x, uv[i].y} : Vec4(); };
  for (std::size_t i = 0; i < mesh->Vertices().size(); ++i) {
    MeshBuilder::Vertex vertex;
    vertex.position = ScalePosition(mesh->Vertices()[i], {size.x, size.y, 1});
    vertex.normal = {};
    vertex.tangent = {};
    vertex.uv[0] = flat(first, i);
    vertex.uv[1] = flat(second, i);
    // Tints run from -1 to 1 and colours from 0 to 1: -1 becomes 0, 0 becomes 128/255 and 1 stays
    // 1. A vertex without a tint keeps its default colour.
    if (i < tints.size()) vertex.color = {Stepped(tints[i].x * 0.5f + 0.5f), Stepped(tints[i].y * 0.5f + 0.5f), 0, 1};
    vertices.push_back(vertex);
  }
  indices.assign(mesh->Triangles().begin(), mesh->Triangles().end());
}

void LowPolyWavesUIElement::PopulateMesh(MeshBuilder& builder) {
  static const PropertyId scale = Property("_RGBScale");
  if (mesh) {
    builder.vertices = vertices;
    builder.triangles = indices;
  }
  if (DrawMaterial()) DrawMaterial()->values.Set(scale, rgbScale);
}

}  // namespace lumaro
