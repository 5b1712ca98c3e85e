#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"

#include "engine/assets/Resources.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"

namespace lumaro {

namespace {

struct Pile {
  const char *name, *front, *repeat, *end;
  int repeats;
  float height;           // the height of its lowest point
  float depth, topDepth;  // defines which part is in front where two ribbons cross
};

// Adds a section. Its vertices only contain the number of the section and their position within it: x from left to
// right, and z from start to end. The shader calculates the final positions.
void AddSection(MeshBuilder& pile, int section, const char* piece, const Pile& kind, float width) {
  const Ref<Mesh> mesh = Resources::Load<Mesh>(piece);
  const Vec3 middle = mesh->Box().center, half = mesh->Box().extents;
  const int first = static_cast<int>(pile.vertices.size());
  for (std::size_t i = 0; i < mesh->Vertices().size(); ++i) {
    const Vec3 place = mesh->Vertices()[i] - middle;
    const bool top = half.y > 0 && place.y > half.y - 0.001f;
    MeshBuilder::Vertex vertex;
    vertex.position = {place.x, place.y + half.y + kind.height, place.z};
    vertex.normal = mesh->Normals().empty() ? Vec3{0, 1, 0} : mesh->Normals()[i];
    vertex.tangent = {top ? kind.topDepth : kind.depth, 0, 0, 0};
    vertex.uv[0] = mesh->Uv(0)[i];
    vertex.uv[1] = {static_cast<float>(section), 0, 0, 0};
    vertex.uv[2] = {0.5f - place.z / width, 0.5f + place.x / half.x / 2, 0, 0};
    pile.AddVertex(vertex);
  }
  for (int index : mesh->Triangles()) pile.triangles.push_back(first + index);
}

Ref<Mesh> MakePile(const std::string& name, const Pile& kind, float width) {
  MeshBuilder pile;
  AddSection(pile, 0, kind.front, kind, width);
  for (int i = 1; i <= kind.repeats; ++i) AddSection(pile, i, kind.repeat, kind, width);
  AddSection(pile, kind.repeats + 1, kind.end, kind, width);
  Ref<Mesh> mesh = Mesh::Create(name);
  pile.Fill(*mesh);
  mesh->SetBox({{}, {500, 500, 500}});  // the shader moves the vertices, so the real bounds are unknown
  return mesh;
}

}  // namespace

static std::string BasicPileName(std::string_view pile) { return Concat("Laid", pile); }

Ref<Mesh> RhythmGameSplineMeshFactory::BasicPileOf(const Mesh& pile) {
  return Resources::Load<Mesh>(BasicPileName(pile.Name()));
}

void RhythmGameSplineMeshFactory::ProvidePiles() {
  ProvidePiles(/*isBasic=*/false);
  ProvidePiles(/*isBasic=*/true);
}

void RhythmGameSplineMeshFactory::ProvidePiles(bool isBasic) {
  const Vec3 size = Resources::Load<Mesh>("RibbonRepeat")->Box().extents * 2;
  const float width = size.z, top = size.y;
  const int base = NumRepeatBaseSectionsToCreate(isBasic);
  const int inner = NumRepeatInnerSectionsToCreate(isBasic);
  const Pile piles[] = {
      {"RibbonPile", "RibbonFront", "RibbonRepeat", "RibbonEnd", base, 0, 0.1f, 0.5f},
      {"RibbonDeluxePile", "RibbonDeluxeFront", "RibbonDeluxeRepeat", "RibbonDeluxeEnd", base, 0, 0.1f, 0.5f},
      {"RibbonRimPile", "RibbonRimFront", "RibbonRimRepeat", "RibbonRimEnd", base, top, 1, 1},
      {"RibbonInnerPile", "RibbonDot", "RibbonInner", "RibbonInnerEnd", inner, top, 1, 1},
      {"RibbonHazePile", "RibbonHazeFront", "RibbonHazeRepeat", "RibbonHazeEnd", inner + 1, top / 2, 1, 1}};
  for (const Pile& kind : piles) {
    const std::string name = isBasic ? BasicPileName(kind.name) : kind.name;
    Resources::ProvideLater(name, [name, kind, width] { return MakePile(name, kind, width); });
  }
}

}  // namespace lumaro
