#pragma once
// Exhibits of components that belong to objects of a three-dimensional scene.
#include "art/Papers.h"
#include "art/Shaders.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/Shader.h"
#include "game/componentlibrary/testing/LibraryStages.h"

namespace lumaro {

inline Ref<Mesh> FilledMesh(const char* name, const MeshBuilder& builder) {
  const Ref<Mesh> mesh = Mesh::Create(name);
  builder.Fill(*mesh);
  return mesh;
}

inline Ref<Mesh> BoxMesh() {
  static constexpr Vec3 kSides[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
  MeshBuilder builder;
  for (Vec3 out : kSides) {
    const Vec3 up = out.y != 0 ? Vec3{0, 0, 1} : Vec3{0, 1, 0}, right = Cross(up, out * -1);
    auto corner = [&](float x, float y) {
      MeshBuilder::Vertex vertex;
      vertex.position = (out + right * x + up * y) * 0.5f;
      vertex.normal = out;
      vertex.uv[0] = {x * 0.5f + 0.5f, y * 0.5f + 0.5f};
      return vertex;
    };
    builder.AddQuad(corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1));
  }
  return FilledMesh("Box", builder);
}

inline Ref<Mesh> BallMesh(bool fromInside = false) {
  constexpr int kAround = 24, kHigh = 12;
  MeshBuilder builder;
  for (int row = 0; row <= kHigh; ++row)
    for (int column = 0; column <= kAround; ++column) {
      const float up = 3.14159f * static_cast<float>(row) / kHigh,
                  around = 6.28318f * static_cast<float>(column) / kAround;
      MeshBuilder::Vertex vertex;
      vertex.normal = {std::sin(up) * std::cos(around), -std::cos(up), std::sin(up) * std::sin(around)};
      vertex.position = vertex.normal * 0.5f;
      builder.AddVertex(vertex);
      if (row == kHigh || column == kAround) continue;
      const int low = row * (kAround + 1) + column, high = low + kAround + 1;
      builder.AddTriangle(low, fromInside ? low + 1 : high, fromInside ? high : low + 1);
      builder.AddTriangle(low + 1, fromInside ? high + 1 : high, fromInside ? high : high + 1);
    }
  return FilledMesh("Ball", builder);
}

// Moves its object from the canvas to a place of its own in the world.
class ExhibitScene final : public Component {
 public:
  void OnStarted() override {
    static Static<float> place;
    constexpr float kApart = 100;  // units; the cameras of other exhibits do not see so far
    *place += kApart;
    Placement()->SetParent(nullptr, /*keepWorldPlacement=*/false);
    Placement()->SetPosition({*place, 0, 0});
  }
  using Authored = Fields<Component>;
};

// The parts of an exhibit that shows objects of a scene: 4 units high and at least 6 wide, around the origin. The
// objects can use the templates "stages/Box" and "stages/Ball", which are one unit wide. "stages/LampBox",
// "stages/MoonBall" and "stages/InkBall" have other colours.
inline std::string InScene(std::string_view objects) {
  return Concat(
      R"("components": [{"type": "RawImage"}], "children": [{"name": "Scene", "components": [{"type": "ExhibitScene"},
        {"type": "Image3DRender", "fields": {"image": "@.", "cam": "@Scene/Eye"}}], "children": [
          {"name": "Eye", "transform": {"position": [0, 0, -6]}, "components": [{"type": "Camera", "fields": {
            "order": -1, "fieldOfView": 40, "farClip": 30, "background": "#FFFFFF18"}}]},)",
      objects, "]}]");
}

// Creates what InScene needs, and a sun. Call it before ShowExhibits.
inline void PrepareScenes() {
  RegisterComponents<ExhibitScene>();
  ProvideSceneShaders();
  Resources::Provide("stages/BoxMesh", BoxMesh());
  Resources::Provide("stages/BallMesh", BallMesh());
  for (auto [name, color] :
       {std::pair("", light::kChalk),
        {"Lamp", light::kLamp},
        {"Moon", light::kMoonEdge},
        {"Ink", PapersNamed("dusk")[0]}}) {
    const Ref<Material> paper = Material::Create(Shader::Find("Kestrun/Uber Shader"));
    paper->SetColor(color);
    Resources::Provide(Concat("stages/", name, "Paper"), paper);
    for (const char* shape : {"Box", "Ball"})
      ObjectTemplate::Provide(
          Concat("stages/", name, shape),
          Concat(R"({"components": [{"type": "MeshRenderer", "fields": {"materials": ["stages/)", name,
                 R"(Paper"]}}], "set": {"MeshHolder": {"mesh": "stages/)", shape, R"(Mesh"}}})"));
  }
  auto* sun = SceneObject::Create("Sun")->AddComponent<engine::Light>();
  sun->type = LightType::Directional;
  sun->intensity = 0.6f;
  sun->Placement()->SetRotation(Quat::Euler({40, 30, 0}));
  RenderSettings& scene = RenderSettings::Current();
  scene.ambientSky = scene.ambientEquator = scene.ambientGround = {0.5f, 0.5f, 0.5f, 1};
}

}  // namespace lumaro
