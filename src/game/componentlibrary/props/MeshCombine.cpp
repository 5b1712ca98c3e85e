/*
 * Merges the meshes below an object into fewer, larger ones. MeshCombiner splits the list of mesh
 * holders into chunks. For each chunk, Combine sorts the parts of the meshes into groups by the
 * name of their material, and the groups collect vertices in world space. When a group would reach
 * 65000 vertices, the next number opens a new one. At the end each group becomes an object with a
 * mesh of its own.
 */
#include "game/componentlibrary/props/MeshCombine.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "game/componentlibrary/lighting/StaticObject.h"

namespace lumaro {

namespace {

// The objects with one material that fit into one mesh.
struct CombinedGroup {
  Ref<Material> material;
  std::size_t total = 0;  // vertices
  std::vector<Vec3> vertices, normals;
  std::vector<Vec4> tangents;
  std::vector<Color> colors;
  std::array<std::vector<Vec4>, Mesh::kUvChannels> uv;
  std::vector<int> triangles;

  // Appends a channel. Vertices without a value get the default that shaders use.
  template <class T> static void Append(
      std::vector<T>& channel, std::span<const T> source, std::size_t count, T usual) {
    // Appends exactly `count` values, so that each channel stays as long as `vertices`, even if
    // the mesh lacks the channel.
    for (std::size_t i = 0; i < count; ++i) channel.push_back(i < source.size() ? source[i] : usual);
  }

  void Add(const Mesh& mesh, int subMesh, const Matrix& placement) {
    // Corners count from the mesh's own first vertex. After 40000 earlier vertices, corner 2
    // becomes 40002.
    const auto first = static_cast<int>(vertices.size());
    const std::size_t count = mesh.Vertices().size();
    const Matrix back = placement.Inverse();
    // Normals need the inverse matrix, because the object may be stretched unevenly.
    auto upright = [&](Vec3 n) {
      return Normalized(Vec3{
          Dot({back.m[0][0], back.m[1][0], back.m[2][0]}, n), Dot({back.m[0][1], back.m[1][1], back.m[2][1]}, n),
          Dot({back.m[0][2], back.m[1][2], back.m[2][2]}, n)});
    };
    for (Vec3 vertex : mesh.Vertices()) vertices.push_back(placement.Point(vertex));
    Append(normals, mesh.Normals(), count, Vec3{0, 1, 0});
    // The entries before `first` belong to earlier meshes and are already turned.
    for (std::size_t i = first; i < normals.size(); ++i) normals[i] = upright(normals[i]);
    Append(tangents, mesh.Tangents(), count, Vec4{1, 0, 0, 1});
    for (std::size_t i = first; i < tangents.size(); ++i) {
      // Tangents lie in the surface, so they follow the object's matrix and not its inverse. w is
      // kept as it is.
      const Vec3 along = Normalized(placement.Direction({tangents[i].x, tangents[i].y, tangents[i].z}));
      tangents[i] = {along.x, along.y, along.z, tangents[i].w};
    }
    Append(colors, mesh.Colors(), count, Color());
    for (int channel = 0; channel < Mesh::kUvChannels; ++channel) Append(uv[channel], mesh.Uv(channel), count, Vec4());

    // The product of the three axes is negative if one or three of them are mirrored: a scale of
    // -1, 1, 1 gives -1.
    const Vec3 x = placement.Direction({1, 0, 0}), y = placement.Direction({0, 1, 0}),
               z = placement.Direction({0, 0, 1});
    const bool isMirrored = Dot(Cross(x, y), z) < 0;  // a mirrored mesh needs its triangles in the opposite order
    const std::span<const int> corners = mesh.Triangles(subMesh);
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
      for (std::size_t corner : {i, i + (isMirrored ? 2 : 1), i + (isMirrored ? 1 : 2)})
        triangles.push_back(first + corners[corner]);
  }

  void Show(const std::string& name, const Ref<Transform>& parent) const {
    const Ref<Mesh> mesh = Mesh::Create(name);
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetTangents(tangents);
    mesh->SetColors(colors);
    for (int channel = 0; channel < Mesh::kUvChannels; ++channel) mesh->SetUv(channel, uv[channel]);
    mesh->SetTriangles(triangles);
    mesh->RecalculateBounds();
    auto* renderer = SceneObject::Create(name)->AddComponent<MeshRenderer>();
    // The holder has to come with the renderer, because nothing here adds one.
    renderer->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
    renderer->SetSharedMaterial(material);
    if (parent) renderer->Placement()->SetParent(parent);
  }
};

}  // namespace

void MeshCombine::MeshCombiner(SceneObject& go, int combineChunks, int decPlaces) {
  std::vector<Ref<MeshHolder>> filters;
  for (MeshHolder* each : go.GetComponentsInChildren<MeshHolder>()) filters.emplace_back(each);
  const std::span<const Ref<MeshHolder>> all = filters;
  // Three meshes in 2 chunks give a size of 1: the first chunk gets one mesh and the last gets
  // two. With more chunks than meshes the size is 0, and the last chunk gets them all.
  const std::size_t size = combineChunks > 0 ? all.size() / combineChunks : 0;
  for (int chunk = 0; chunk < combineChunks; ++chunk) {
    const bool isLast = chunk == combineChunks - 1;  // the last part also gets the remaining meshes
    Combine(all.subspan(chunk * size, isLast ? std::dynamic_extent : size), go.Transform()->Parent(), decPlaces);
  }
  // This also happens if `combineChunks` is 0.
  for (Transform* child : go.Transform()->Children()) StaticObject::Mark(*child->Owner(), /*isStatic=*/true);
}

void MeshCombine::Combine(std::span<const Ref<MeshHolder>> filters, const Ref<Transform>& parent, int decPlaces) {
  constexpr std::size_t kMostVertices = 65000;
  std::unordered_map<std::string, int> groupNumbers;  // the key is the material's name
  OrderedMap<std::string, CombinedGroup> groups;      // the keys are "Rock1", "Rock2" and so on
  for (const Ref<MeshHolder>& filter : filters) {
    const auto* renderer = filter ? filter->GetComponent<MeshRenderer>() : nullptr;
    if (!renderer || !filter->SharedMesh()) continue;
    const Mesh& mesh = *filter->SharedMesh();
    const std::vector<Ref<Material>>& materials = renderer->SharedMaterials();
    // Parts beyond the list of materials, and parts whose material is null, are left out.
    for (int part = 0; part < std::min(mesh.SubMeshCount(), static_cast<int>(materials.size())); ++part) {
      if (!materials[part]) continue;
      const std::string& name = materials[part]->Name();
      // Refers to the entry in the map, so an increase also counts for the later meshes with this
      // material.
      int& number = groupNumbers.emplace(name, 1).first->second;
      const std::size_t count = mesh.Vertices().size();
      auto present = groups.find(Concat(name, number));
      // 40000 + 40000 vertices open a new group, 40000 + 20000 do not. Once the number has gone
      // up, smaller meshes do not return to the earlier group. A mesh that is too large by itself
      // is still added whole.
      if ((present == groups.end() ? 0 : present->second.total) + count >= kMostVertices) ++number;
      CombinedGroup& group = groups[Concat(name, number)];
      // Materials with the same name count as one, and the first of them is used for the whole
      // group.
      if (!group.material) group.material = materials[part];
      // Add copies all vertices of the mesh for each part, so a mesh with three parts counts three
      // times.
      group.total += count;
      group.Add(mesh, part, filter->Placement()->LocalToWorld());
    }
  }
  constexpr int kMostDecimals = 5;
  // Starts again in each call, so every chunk has its own "CombinedMesh-0".
  int n = 0;
  for (auto& [key, group] : groups) {
    if (decPlaces <= kMostDecimals)
      for (Vec3& vertex : group.vertices) vertex = RoundedVector(vertex, decPlaces);
    group.Show(Concat("CombinedMesh-", n++), parent);
  }
}

// With 2 places the factor is 100: 0.125 becomes 12.5, is rounded to the even 12 and gives 0.12.
Vec3 MeshCombine::RoundedVector(Vec3 inputVector, int decPlaces) {
  const float factor = std::pow(10.0f, static_cast<float>(decPlaces));
  auto rounded = [factor](float value) { return std::nearbyint(value * factor) / factor; };
  return {rounded(inputVector.x), rounded(inputVector.y), rounded(inputVector.z)};
}

}  // namespace lumaro
