#include "engine/render/gl/GlMesh.h"

#include <GLES3/gl3.h>

#include <limits>

#include "engine/Single.h"
#include "engine/render/Display.h"
#include "engine/render/DrawStatistics.h"
#include "engine/render/Mesh.h"

namespace engine {

static int ContextNow() { return Display::Current() ? Display::Current()->ContextNumber() : 0; }

namespace {
struct ScreenTriangle {
  Ref<Mesh> mesh;
};
}  // namespace

GlMesh::GlMesh() : context(ContextNow()) {
  glGenVertexArrays(1, &vertexArray);
  for (Channel& channel : channels) glGenBuffers(1, &channel.buffer);
  glGenBuffers(1, &indexBuffer);
}

GlMesh::~GlMesh() {
  if (context != ContextNow()) return;
  glDeleteVertexArrays(1, &vertexArray);
  for (Channel& channel : channels) glDeleteBuffers(1, &channel.buffer);
  glDeleteBuffers(1, &indexBuffer);
}

template <class T>
void GlMesh::Upload(unsigned location, const std::vector<T>& values) {
  channels[location].count = values.size();
  if (values.empty()) return;
  DrawStatistics::Current().sentBytes += values.size() * sizeof(T);
  glBindBuffer(GL_ARRAY_BUFFER, channels[location].buffer);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(values.size() * sizeof(T)), values.data(), GL_DYNAMIC_DRAW);
  glVertexAttribPointer(location, sizeof(T) / sizeof(float), GL_FLOAT, GL_FALSE, 0, nullptr);
}

// The mesh's vertex array must be bound.
void GlMesh::Update(Mesh& mesh) {
  const unsigned changed = std::exchange(mesh.changed, 0);
  if (!changed) return;
  ++uploads;
  if (changed & Mesh::Positions) Upload(0, mesh.vertices);
  if (changed & Mesh::Directions) Upload(1, mesh.normals);
  if (changed & Mesh::TangentChannel) Upload(2, mesh.tangents);
  if (changed & Mesh::Tints) Upload(3, mesh.colors);
  for (unsigned i = 0; i < Mesh::kUvChannels; ++i)
    if (changed & Mesh::FirstUv << i) Upload(4 + i, mesh.uv[i]);
  if (changed & Mesh::Indices) UpdateTriangles(mesh);
  for (unsigned location = 0; location < channels.size(); ++location)
    if (channels[location].count > 0 && channels[location].count >= channels[0].count)
      glEnableVertexAttribArray(location);
    else glDisableVertexAttribArray(location);
}

void GlMesh::UpdateTriangles(const Mesh& mesh) {
  parts.clear();
  highestIndex = -1;
  int total = 0;
  for (const std::vector<int>& indices : mesh.triangles) {
    parts.push_back({total, static_cast<int>(indices.size() / 3 * 3)});
    total += static_cast<int>(indices.size());
  }
  DrawStatistics::Current().sentBytes += static_cast<std::size_t>(total) * sizeof(int);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, total * static_cast<GLsizeiptr>(sizeof(int)), nullptr, GL_DYNAMIC_DRAW);
  for (std::size_t i = 0; i < parts.size(); ++i) {
    const std::vector<int>& indices = mesh.triangles[i];
    if (indices.empty()) continue;
    auto [lowest, highest] = std::ranges::minmax(indices);
    highestIndex = lowest < 0 ? std::numeric_limits<int>::max() : std::max(highestIndex, highest);
    glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, parts[i].first * static_cast<GLsizeiptr>(sizeof(int)),
                    static_cast<GLsizeiptr>(indices.size() * sizeof(int)), indices.data());
  }
}

int GlMesh::Version(const Mesh& mesh) {
  const auto* copy = static_cast<const GlMesh*>(mesh.gpuCopy.get());
  return (copy ? copy->uploads : 0) + (mesh.changed ? 1 : 0);
}

void GlMesh::Draw(Mesh& mesh, int subMesh) {
  auto* copy = static_cast<GlMesh*>(mesh.gpuCopy.get());
  if (!copy || copy->context != ContextNow()) {
    mesh.gpuCopy = std::make_unique<GlMesh>();
    copy = static_cast<GlMesh*>(mesh.gpuCopy.get());
    mesh.changed = Mesh::Everything;
  }
  glBindVertexArray(copy->vertexArray);
  copy->Update(mesh);
  // The triangles may belong to an earlier shape with more vertices.
  if (subMesh < 0 || subMesh >= static_cast<int>(copy->parts.size()) ||
      copy->highestIndex >= static_cast<int>(copy->channels[0].count))
    return;
  Part part = copy->parts[subMesh];
  if (part.count == 0) return;
  ++DrawStatistics::Current().draws;
  glDrawElements(GL_TRIANGLES, part.count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(part.first * sizeof(int)));
}

void GlMesh::FillScreen() {
  Ref<Mesh>& triangle = Single<ScreenTriangle>().mesh;
  if (!triangle) {  // twice as large as the screen, so one triangle suffices
    triangle = Mesh::Create("Screen");
    triangle->SetVertices(std::vector<Vec3>{{-1, -1, 0}, {-1, 3, 0}, {3, -1, 0}});
    triangle->SetUv(0, std::vector<Vec4>{{0, 0, 0, 0}, {0, 2, 0, 0}, {2, 0, 0, 0}});
    triangle->SetTriangles(std::vector<int>{0, 1, 2});
  }
  Draw(*triangle, 0);
}

}  // namespace engine
