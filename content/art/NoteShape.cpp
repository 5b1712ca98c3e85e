/*
 * Builds a mesh from edges, which are lists of points around a piece of paper. Slab and Cut make
 * edges, Band joins two of them, and Fill and Quad add surfaces. These add their vertices through
 * Add, which also stores the current `lit` and `gilded`, so set those two before adding a part.
 * Triangle turns surfaces the right way round, and Finish comes last and hands the collected data
 * to a new mesh.
 */
#include "art/NoteShape.h"

#include "engine/render/Mesh.h"

namespace lumaro {

static constexpr float kQuarter = 1.5707963f;

// The result has 24 points whatever the size, 5 for each corner and 1 for each side, so Band can
// join two slabs. The corner radius must not exceed half the length or width.
NoteShape::Edge NoteShape::Slab(float middle, float length, float width, float corner) {
  constexpr int kCornerSteps = 4, kSideSteps = 2;  // the sides have points in between, so that they bend with the track
  // The centres of the corner arcs: a length of 0.9 and a corner of 0.16 give x = 0.29.
  const float x = length / 2 - corner, z = width / 2 - corner;
  const Vec2 corners[] = {{x, z}, {-x, z}, {-x, -z}, {x, -z}};
  Edge edge;
  for (int i = 0; i < 4; ++i) {
    for (int step = 0; step <= kCornerSteps; ++step) {
      float angle = kQuarter * (static_cast<float>(i) + static_cast<float>(step) / kCornerSteps);
      edge.push_back(corners[i] + Vec2{middle + std::cos(angle) * corner, std::sin(angle) * corner});
    }
    // This arc ends and the next one starts at the same angle, so the side between them is
    // straight. Both ends belong to the arcs, and the loop adds only the points in between.
    Vec2 from = edge.back(), next = corners[(i + 1) % 4];
    float angle = kQuarter * static_cast<float>(i + 1);
    Vec2 to = next + Vec2{middle + std::cos(angle) * corner, std::sin(angle) * corner};
    for (int step = 1; step < kSideSteps; ++step)
      edge.push_back(from + (to - from) * (static_cast<float>(step) / kSideSteps));
  }
  return edge;
}

NoteShape::Edge NoteShape::Cut(std::span<const Vec2> points, float scale, Vec2 middle) {
  Edge edge;
  for (Vec2 point : points) edge.push_back(middle + point * scale);
  return edge;
}

int NoteShape::Add(Vec3 position, Color color) {
  MeshBuilder::Vertex vertex;
  vertex.position = position;
  vertex.color = color;
  // The first value is reversed: a `lit` of 0.2 is stored as 0.8.
  vertex.uv[0] = {1 - lit, gilded, 0, 0};
  return builder.AddVertex(vertex);
}

// Swaps two corners if the normal points away from `facing`. So callers may pass corners in either
// order, and `facing` needs only the rough direction.
void NoteShape::Triangle(int a, int b, int c, Vec3 facing) {
  Vec3 start = builder.vertices[a].position;
  Vec3 normal = Cross(builder.vertices[b].position - start, builder.vertices[c].position - start);
  if (Dot(normal, facing) < 0) std::swap(b, c);
  builder.AddTriangle(a, b, c);
}

void NoteShape::Band(Line outer, Line inner) {
  const int count = static_cast<int>(outer.edge.size());
  Vec2 middle;
  for (Vec2 point : outer.edge) middle = middle + point * (1 / static_cast<float>(count));
  int first = 0;
  for (int i = 0; i < count; ++i) {
    Vec2 out = outer.edge[i], in = inner.edge[i];
    int added = Add({out.x, outer.height, out.y}, outer.color);
    Add({in.x, inner.height, in.y}, inner.color);
    if (i == 0) first = added;
  }
  for (int i = 0; i < count; ++i) {
    // Outer vertices have even offsets and inner ones odd offsets. The modulo applies before the
    // multiplication: with 24 points, the last step joins offset 46 to offset 0 and closes the
    // band.
    int a = first + i * 2, b = first + (i + 1) % count * 2;
    Vec2 away = (outer.edge[i] + outer.edge[(i + 1) % count]) * 0.5f - middle;
    // For an upright wall the sideways part decides, and for a flat ring the upward part.
    Vec3 facing{away.x, 1, away.y};
    Triangle(a, b, a + 1, facing);
    Triangle(a + 1, b, b + 1, facing);
  }
}

void NoteShape::Quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Color atA, Color atB, Color atC, Color atD) {
  int first = Add(a, atA);
  Add(b, atB);
  Add(c, atC);
  Add(d, atD);
  // The sum of z tells on which side of the track's middle a wall stands, and so which way is
  // outwards. The corners must be given in order around the quad, because both triangles share the
  // diagonal from a to c.
  Vec3 facing{0, 1, a.z + c.z};
  Triangle(first, first + 1, first + 2, facing);
  Triangle(first, first + 2, first + 3, facing);
}

// Triangulates the area by cutting off one corner after the other.
void NoteShape::Fill(Line line) {
  std::vector<int> left;
  for (Vec2 point : line.edge) left.push_back(Add({point.x, line.height, point.y}, line.color));
  auto at = [&](std::size_t i) {
    Vec3 position = builder.vertices[left[i % left.size()]].position;
    return Vec2{position.x, position.z};
  };
  auto turn = [](Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); };
  float area = 0;
  // Adds up twice the signed area. Its sign is the direction of the outline, so the tests below
  // work for both directions.
  for (std::size_t i = 1; i + 1 < left.size(); ++i) area += turn(at(0), at(i), at(i + 1));
  const float way = area < 0 ? -1.0f : 1.0f;
  std::size_t tried = 0;
  // `tried` counts failures in a row. Without it, an outline with no corner left to cut would loop
  // forever.
  for (std::size_t i = 0; left.size() > 2 && tried <= left.size();) {
    Vec2 a = at(i), b = at(i + 1), c = at(i + 2);
    // A turn of 0 counts too, so that points in the middle of a straight side can be removed.
    bool isEar = turn(a, b, c) * way >= 0;
    for (std::size_t other = 3; isEar && other < left.size(); ++other) {
      Vec2 p = at(i + other);
      // Only points clearly inside the triangle prevent the cut; points on its border do not.
      isEar = !(turn(a, b, p) * way > 1e-6f && turn(b, c, p) * way > 1e-6f && turn(c, a, p) * way > 1e-6f);
    }
    if (!isEar) {
      i = (i + 1) % left.size();
      ++tried;
      continue;
    }
    Triangle(left[i], left[(i + 1) % left.size()], left[(i + 2) % left.size()], {0, 1, 0});
    left.erase(left.begin() + static_cast<std::ptrdiff_t>((i + 1) % left.size()));
    i = left.empty() ? 0 : i % left.size();
    tried = 0;
  }
}

// No triangle uses this vertex, so it extends the mesh without drawing anything.
void NoteShape::Reach(float along) { Add({along, 0, 0}, {1, 1, 1, 0}); }

Ref<Mesh> NoteShape::Finish(std::string name) {
  Ref<Mesh> mesh = Mesh::Create(std::move(name));
  builder.Fill(*mesh);
  mesh->RecalculateNormals();
  return mesh;
}

}  // namespace lumaro
