/*
 * Bakes the light of the probes into the vertex colours of a mesh, so that the object no longer
 * needs probes when it is drawn. Bake first puts the source mesh back through LinkMesh, then
 * colours a copy of it and shows this copy. VertCol computes the light for one vertex. The manager
 * keeps a list of the enabled components in p2V and runs linking, baking and the colliders over
 * it.
 */
#include "game/componentlibrary/lighting/LightProbesToVertColour.h"

#include "core/math/Mix.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshCollider.h"
#include "engine/render/MeshHolder.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/componentlibrary/lighting/StaticObject.h"

namespace lumaro {

// Converts a brightness to the values that screens use.
static float LinearToGamma(float linear) {
  // The sRGB curve: a straight line for very dark values and a power above. For example, 0.5
  // becomes about 0.735.
  return linear <= 0.0031308f ? linear * 12.92f : 1.055f * std::pow(linear, 1 / 2.4f) - 0.055f;
}

void LightProbesToVertColour::Reset() {
  const auto* holder = GetComponent<MeshHolder>();
  if (holder && !srcMesh) srcMesh = holder->SharedMesh();
}

Ref<engine::Mesh> LightProbesToVertColour::SharedMesh() const {
  if (!isSkinnedMesh) return GetComponent<MeshHolder>()->SharedMesh();
  const auto* skin = GetComponent<SkinnedMeshRenderer>();
  return skin ? skin->sharedMesh : nullptr;
}

void LightProbesToVertColour::ShowMesh(const Ref<engine::Mesh>& shown) {
  if (!isSkinnedMesh) GetComponent<MeshHolder>()->SetSharedMesh(shown);
  else if (auto* skin = GetComponent<SkinnedMeshRenderer>()) skin->sharedMesh = shown;
}

// isSkinnedMesh must be set first, because SharedMesh and ShowMesh choose the component by it.
// Showing srcMesh again makes a repeated bake start from the original colours and not from baked
// ones.
void LightProbesToVertColour::LinkMesh() {
  isSkinnedMesh = !GetComponent<MeshHolder>();
  if (!srcMesh) srcMesh = SharedMesh();
  if (srcMesh) ShowMesh(srcMesh);
}

void LightProbesToVertColour::Bake(bool) {
  worldPos = Placement()->Position();
  rend = GetComponent<Renderer>();
  LinkMesh();
  const Ref<engine::Mesh> source = SharedMesh();
  if (!source || !rend) return;
  // The source may be shared with other objects, so the colours go into a copy.
  mesh = Mesh::Copy(*source);
  ShowMesh(mesh);
  // Probes are on and the object is not static during the bake. The end of the method reverses
  // both, so a return in between would leave them wrong.
  rend->lighting.lightProbes = true;
  StaticObject::Mark(*Owner(), /*isStatic=*/false);

  const std::span<const Vec3> vertices = source->Vertices(), normals = source->Normals();
  std::vector<Color> colors(source->Colors().begin(), source->Colors().end());
  // Without one colour per vertex, all vertices start with the default colour.
  if (colors.size() != vertices.size()) colors.assign(vertices.size(), Color());
  for (std::size_t i = 0; i < vertices.size(); ++i) {
    constexpr float kShortest = 1e-5f;
    Vec3 normal = i < normals.size() ? Placement()->LocalToWorld().Direction(normals[i]) : Vec3();
    // A missing or almost zero normal becomes zero, which avoids a division by a tiny length.
    normal = normal.Length() > kShortest ? Normalized(normal) : Vec3();
    const Color lit = VertCol(worldVert(vertices[i]), normal), base = colors[i];
    switch (blendMode) {
      case BlendMode::overWrite: colors[i] = {lit.r, lit.g, lit.b, base.a}; break;
      case BlendMode::multiply: colors[i] = {lit.r * base.r, lit.g * base.g, lit.b * base.b, base.a}; break;
      // Darkens less than multiply. With lit 0.6 and base 0.2 it gives 0.6 * 0.8 = 0.48, where
      // multiply gives 0.12. All modes keep the alpha of the base.
      case BlendMode::smartBlend:
        colors[i] = {lit.r * ClampValue(lit.r + base.r), lit.g * ClampValue(lit.g + base.g),
                     lit.b * ClampValue(lit.b + base.b), base.a};
        break;
    }
  }
  mesh->SetColors(colors);
  // The vertex colours now hold this light, so the probes must not add it a second time.
  rend->lighting.lightProbes = false;
  StaticObject::Mark(*Owner(), /*isStatic=*/true);
}

// Bake passes a world position as localPos. It is used only with perVertProbeRef; otherwise all
// vertices share the probe at the object's position. Each channel sums nine coefficients weighted
// by the normal. With sh[0] = 1 and the rest 0, the light is 0.5 and the result about 0.735.
Color LightProbesToVertColour::VertCol(Vec3 localPos, Vec3 n) const {
  const LightProbe probe = RenderSettings::Current().ProbeAt(perVertProbeRef ? localPos : worldPos);
  auto channel = [n](const std::array<float, 9>& sh) {
    const float light = sh[3] * n.x + sh[1] * n.y + sh[2] * n.z + sh[0] - sh[6] + sh[4] * n.x * n.y +
                        sh[5] * n.y * n.z + 3 * sh[6] * n.z * n.z + sh[7] * n.z * n.x + sh[8] * (n.x * n.x - n.y * n.y);
    return LinearToGamma(ClampValue(0.5f * light));
  };
  return {channel(probe.coefficients[0]), channel(probe.coefficients[1]), channel(probe.coefficients[2]), 1};
}

std::vector<Color> LightProbesToVertColour::BlendColorArrays(
    std::span<const Color> srcCol, std::vector<Color> dstCol, float t) const {
  // Stops at the shortest of the three, and later entries of dstCol stay as they are. Before the
  // first bake there is no mesh, so dstCol comes back unchanged.
  const std::size_t corners = mesh ? mesh->Vertices().size() : 0;
  for (std::size_t i = 0; i < std::min({corners, srcCol.size(), dstCol.size()}); ++i)
    dstCol[i] = Mix(srcCol[i], dstCol[i], ClampValue(t));
  return dstCol;
}

void LightProbeToVertColourManager::ListAll() {
  p2V.clear();
  for (LightProbesToVertColour* each : FindComponents<LightProbesToVertColour>())
    if (each->ActiveAndEnabled()) p2V.emplace_back(each);
}

void LightProbeToVertColourManager::LinkAll() {
  ListAll();
  for (const Ref<LightProbesToVertColour>& each : p2V) each->LinkMesh();
}

void LightProbeToVertColourManager::BakeAll(bool enableAO) {
  ListAll();
  for (const Ref<LightProbesToVertColour>& each : p2V) each->Bake(enableAO);
}

// Puts back the source meshes of all listed objects before the first one is baked.
void LightProbeToVertColourManager::DoBakeSequence(bool enableAO) {
  ListAll();
  LinkAll();
  BakeAll(enableAO);
}

// Works on the list from the last ListAll, so list or bake first. Old colliders go first, or a
// second call would add another one to each object. Without a MeshHolder the new collider gets no
// mesh here.
void LightProbeToVertColourManager::AssignColliders() {
  DestroyAssignedColliders();
  for (const Ref<LightProbesToVertColour>& each : p2V) {
    if (!each) continue;
    each->mCollider = each->Owner()->AddComponent<MeshCollider>();
    if (const auto* holder = each->GetComponent<MeshHolder>()) each->mCollider->sharedMesh = holder->SharedMesh();
  }
}

// Reaches only the objects in p2V, so remove the colliders before a new listing leaves their
// objects out.
void LightProbeToVertColourManager::DestroyAssignedColliders() {
  for (const Ref<LightProbesToVertColour>& each : p2V)
    if (each && each->mCollider) DestroyImmediate(each->mCollider);
}

}  // namespace lumaro
