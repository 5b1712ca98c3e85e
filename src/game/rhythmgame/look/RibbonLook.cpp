#include "game/rhythmgame/look/RibbonLook.h"

#include "engine/assets/Resources.h"
#include "engine/render/Mesh.h"

namespace lumaro {

static constexpr float kWidth = 0.9f;  // of a note

void RibbonLook::Add(const char* piece, Point from, Point to, float height, float width) {
  const Ref<Mesh> mesh = Resources::Load<Mesh>(piece);
  const Bounds box = mesh->Box();
  const int first = static_cast<int>(builder.vertices.size());
  const float section = static_cast<float>(vectors.size() / 3);
  for (std::size_t i = 0; i < mesh->Vertices().size(); ++i) {
    MeshBuilder::Vertex vertex;
    Vec3 from0 = mesh->Vertices()[i] - box.center;
    vertex.position = {from0.x, from0.y + box.extents.y + height, from0.z};
    vertex.normal = mesh->Normals()[i];
    vertex.uv[0] = mesh->Uv(0)[i];
    vertex.uv[1].x = section;
    vertex.uv[2] = {0.5f - from0.z / kWidth, 0.5f + from0.x / box.extents.x / 2, 0, 0};
    builder.AddVertex(vertex);
  }
  for (int index : mesh->Triangles()) builder.triangles.push_back(first + index);
  auto turn = [](Vec2 direction) { return direction.y > 0 ? std::acos(direction.x) : -std::acos(direction.x); };
  auto edges = [&](const Point& point) {
    Vec2 side = Vec2{-point.direction.y, point.direction.x} * (width * kWidth / 2), left = point.place + side, right = point.place - side;
    return Vec4{left.x, left.y, right.x, right.y};
  };
  vectors.insert(vectors.end(), {{turn(from.direction), turn(to.direction), 0, 0}, edges(from), edges(to)});
}

Ref<Mesh> RibbonLook::Finish() {
  Ref<Mesh> mesh = Mesh::Create("Ribbon");
  builder.Fill(*mesh);
  return mesh;
}

}  // namespace lumaro
