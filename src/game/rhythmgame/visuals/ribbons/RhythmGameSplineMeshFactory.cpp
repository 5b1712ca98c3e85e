#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"

#include "engine/render/MeshBuilder.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshProvider.h"

namespace lumaro {

namespace {

struct Layer {
  int repeats;
  float height;           // the height of its lowest point, in the units of the pieces
  float depth, topDepth;  // defines which part is in front where two ribbons cross
};

Layer LayerOf(RibbonPart part, float heightOfBody, bool isBasic) {
  const int body = RhythmGameSplineMeshFactory::NumRepeatBaseSectionsToCreate(isBasic);
  const int inner = RhythmGameSplineMeshFactory::NumRepeatInnerSectionsToCreate(isBasic);
  switch (part) {
    case RibbonPart::Rim: return {body, heightOfBody, 1, 1};
    case RibbonPart::Inner: return {inner, heightOfBody, 1, 1};
    case RibbonPart::Haze: return {inner + 1, heightOfBody / 2, 1, 1};
    default: return {body, 0, 0.1f, 0.5f};
  }
}

// Adds a section. Its vertices only contain the number of the section and their position within it: x from left to
// right, and z from start to end. The shader calculates the final positions.
void AddSection(MeshBuilder& ribbon, int section, const Mesh& piece, const Layer& layer, float scale, float width) {
  const Vec3 middle = piece.Box().center, half = piece.Box().extents;
  const int first = static_cast<int>(ribbon.vertices.size());
  for (std::size_t i = 0; i < piece.Vertices().size(); ++i) {
    const Vec3 place = piece.Vertices()[i] - middle;
    const bool top = half.y > 0 && place.y > half.y - 0.001f;
    MeshBuilder::Vertex vertex;
    vertex.position = {place.x, (place.y + half.y + layer.height) * scale, place.z};
    vertex.normal = piece.Normals().empty() ? Vec3{0, 1, 0} : piece.Normals()[i];
    vertex.tangent = {top ? layer.topDepth : layer.depth, 0, 0, 0};
    vertex.uv[0] = piece.Uv(0)[i];
    vertex.uv[1] = {static_cast<float>(section), 0, 0, 0};
    vertex.uv[2] = {0.5f - place.z / width, 0.5f + place.x / half.x / 2, 0, 0};
    ribbon.AddVertex(vertex);
  }
  for (int index : piece.Triangles()) ribbon.triangles.push_back(first + index);
}

}  // namespace

Ref<Mesh> RhythmGameSplineMeshFactory::CreateMesh(
    const RhythmGameSplineMeshProvider& provider, RibbonPart part, bool isBasic) {
  const Vec3 body = provider.PiecesOf(RibbonPart::Body).repeat.mesh->Box().extents * 2;
  const auto pieces = provider.PiecesOf(part);
  const Layer layer = LayerOf(part, body.y, isBasic);
  MeshBuilder ribbon;
  auto add = [&](int section, const RhythmGameSplineMeshDefinition& piece) {
    AddSection(ribbon, section, *piece.mesh, layer, provider.Scale(), body.z);
  };
  add(0, pieces.front);
  for (int i = 1; i <= layer.repeats; ++i) add(i, pieces.repeat);
  add(layer.repeats + 1, pieces.end);
  Ref<Mesh> mesh = Mesh::Create(Concat("Ribbon", EnumName(part)));
  ribbon.Fill(*mesh);
  mesh->SetBox({{}, {500, 500, 500}});  // the shader moves the vertices, so the real bounds are unknown
  return mesh;
}

}  // namespace lumaro
