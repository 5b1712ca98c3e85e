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

// Writes the light of the scene's probes into the vertex colours of a mesh. The mesh then needs no probes any more.
class LightProbesToVertColour final : public Component {
 public:
  enum class BlendMode { overWrite, multiply, smartBlend };

  BlendMode blendMode = BlendMode::overWrite;
  bool bakeAO = false;
  bool perVertProbeRef = true;  // false: all vertices get the light at the object's position
  LightBakePostProcess postProcess;
  Ref<MeshCollider> mCollider;  // set by LightProbeToVertColourManager

  void Reset();     // stores the current mesh, unless one is already stored
  void LinkMesh();  // shows the stored mesh again, without the written colours
  void Bake(bool enableAO);
  Color VertCol(Vec3 localPos, Vec3 worldNormalIn) const;
  // Blends two lists of colours: t = 0 gives `srcCol`, t = 1 gives `dstCol`.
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

// Does this for all meshes of a scene.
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
