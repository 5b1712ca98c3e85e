#pragma once
#include "engine/render/RenderSettings.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

struct LightBakePostProcess {
  float intensity = 1, smoothingWeight = 0.5f, distanceSmooth = 0;
  int triangleSmoothIterations = 1;
  using Self = LightBakePostProcess;
  using Authored =
      Fields<void, &Self::intensity, &Self::smoothingWeight, &Self::distanceSmooth, &Self::triangleSmoothIterations>;
};

// Paints the light of the scene's probes onto the corners of a mesh, which needs no probes from then on.
class LightProbesToVertColour final : public Component {
 public:
  enum class BlendMode { overWrite, multiply, smartBlend };

  BlendMode blendMode = BlendMode::overWrite;
  bool bakeAO = false;
  bool perVertProbeRef = true;  // false: all corners take the light of the object's own place
  LightBakePostProcess postProcess;
  Ref<MeshCollider> mCollider;  // of the manager

  void Reset();     // remembers the mesh as it is now, unless one is remembered
  void LinkMesh();  // takes back what was painted
  void Bake(bool enableAO);
  Color VertCol(Vec3 localPos, Vec3 worldNormalIn) const;
  // Mixes both lists, colour by colour: t = 0 gives `srcCol`, t = 1 gives `dstCol`.
  std::vector<Color> BlendColorArrays(std::span<const Color> srcCol, std::vector<Color> dstCol, float t) const;
  static float ClampValue(float value) { return std::clamp(value, 0.0f, 1.0f); }
  Vec3 worldVert(Vec3 vert) const { return Placement()->TransformPoint(vert); }

 private:
  Ref<engine::Mesh> SharedMesh() const;
  void ShowMesh(const Ref<engine::Mesh>& shown);

  Ref<engine::Mesh> srcMesh, mesh;
  Vec3 worldPos;
  Ref<Renderer> rend;
  bool isSkinnedMesh = false;

 public:
  using Self = LightProbesToVertColour;
  using Authored =
      Fields<Component, &Self::blendMode, &Self::bakeAO, &Self::perVertProbeRef, &Self::postProcess, &Self::srcMesh,
             &Self::mesh, &Self::worldPos, &Self::rend, &Self::isSkinnedMesh, &Self::mCollider>;
};

// Paints all of a scene.
class LightProbeToVertColourManager final : public Component {
 public:
  std::vector<Ref<LightProbesToVertColour>> p2V;

  void ListAll();
  void LinkAll();
  void BakeAll(bool enableAO);
  void DoBakeSequence(bool enableAO);
  void AssignColliders();
  void DestroyAssignedColliders();
  using Authored = Fields<Component, &LightProbeToVertColourManager::p2V>;
};

}  // namespace lumaro
