#include "art/SongArt.h"
#include "engine/assets/Resources.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "engine/stage/Stage.h"

namespace lumaro {

// A square of two units, or one of triangles in many greys.
static Ref<Mesh> Square(bool ofFacets) {
  MeshBuilder builder;
  const int side = ofFacets ? 7 : 1;
  auto corner = [&](int x, int y) {
    float across = static_cast<float>(x) / static_cast<float>(side),
          up = static_cast<float>(y) / static_cast<float>(side);
    float wave = ofFacets && x % side && y % side ? 0.12f * std::sin(static_cast<float>(x * 5 + y * 3)) : 0;
    return std::pair(Vec3{across * 2 - 1 + wave, up * 2 - 1 - wave, 0}, Vec2{across, up});
  };
  auto triangle = [&](auto... corners) {
    int count = static_cast<int>(builder.vertices.size());
    float grey =
        ofFacets
            ? 0.5f + 0.5f * std::sin(static_cast<float>(count) * 1.3f) * std::cos(static_cast<float>(count) * 0.11f)
            : 1;
    (builder.AddVertex(corners.first, {grey, grey, grey, 1}, corners.second), ...);
    builder.AddTriangle(count, count + 1, count + 2);
  };
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      triangle(corner(x, y), corner(x, y + 1), corner(x + 1, y + 1));
      triangle(corner(x + 1, y + 1), corner(x + 1, y), corner(x, y));
    }
  Ref<Mesh> mesh = Mesh::Create("Square");
  builder.Fill(*mesh);
  return mesh;
}

static MeshRenderer* Put(const Ref<Mesh>& mesh, const char* material, Vec3 place) {
  auto* renderer = SceneObject::Create(material)->AddComponent<MeshRenderer>();
  renderer->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
  renderer->SetSharedMaterial(Material::Copy(*Resources::Load<Material>(material)));
  renderer->Placement()->SetPosition(place);
  return renderer;
}

static const AddStage effects("effects", [](Stage& stage) {
  ProvideSongArt();
  const Papers& papers = PapersNamed("ember");
  ShowPapers(papers);
  stage.Camera()->background = papers[0];
  const Ref<Mesh> square = Square(false);
  // they burn upwards
  Put(square, "FlamesMaterial", {-1.15f, 3.6f, 0})->Placement()->SetRotation(Quat::Euler({0, 0, 90}));
  Put(square, "LiquidMaterial", {1.15f, 3.6f, 0});
  ValueSet& waves = Put(Square(true), "WavesMaterial", {-1.15f, 1.2f, 0})->SharedMaterial()->values;
  waves.Set(Property("_Albedo"), papers[1]);
  waves.Set(Property("_FresnelColor"), papers[3]);
  Put(square, "VortexMaterial", {1.15f, 1.2f, 0})->SharedMaterial()->values.Set(Property("_Tint"), light::kLamp);
  MeshRenderer* blend = Put(square, "TwoColoursMaterial", {-1.15f, -1.2f, 0});
  blend->SharedMaterial()->SetMainTexture(Resources::Load<Texture>("StarTexture"));
  blend->SharedMaterial()->values.Set(Property("_TopColor"), Color{1, 1, 1, 1});
  blend->SharedMaterial()->values.Set(Property("_BottomColor"), Color{1, 0.3f, 0.6f, 1});
  MeshRenderer* box = Put(Resources::Load<Mesh>("RibbonDot"), "BoxMaterial", {1.15f, -1.2f, 0});
  box->SharedMaterial()->values.Set(Property("_Color"), papers[3]);
  box->Placement()->SetRotation(Quat::Euler({-50, 0, 0}) * Quat::Euler({0, 30, 0}));
  box->Placement()->SetLocalScale({2, 2, 2});
  SceneObject* embers = Instantiate(*Resources::Load<SceneObject>("FireEmbers"));
  embers->Transform()->SetPosition({0, -3.6f, 0});
  embers->Transform()->SetRotation(Quat::Euler({-90, 0, 0}));
  stage.Wait(1);
});

}  // namespace lumaro
