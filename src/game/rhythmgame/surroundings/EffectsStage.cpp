/*
 * Adds a stage named effects that shows the materials of the song scenery side by side in the
 * colours of one set of papers, with the fire embers below them.
 */
#include "art/SongArt.h"
#include "engine/assets/Resources.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "engine/stage/Stage.h"

namespace lumaro {

// The name serves both as the resource to load and as the name of the new object. The material is
// copied, so the values that the stage sets on it change neither the loaded resource nor another
// object.
static MeshRenderer* Put(const Ref<Mesh>& mesh, const char* material, Vec3 place) {
  auto* renderer = SceneObject::Create(material)->AddComponent<MeshRenderer>();
  renderer->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
  renderer->SetSharedMaterial(Material::Copy(*Resources::Load<Material>(material)));
  renderer->Placement()->SetPosition(place);
  renderer->Placement()->SetLocalScale({2, 2, 2});
  return renderer;
}

static const AddStage effects("effects", [](Stage& stage) {
  ProvideSongArt();
  const Papers& papers = PapersNamed("ember");
  ShowPapers(papers);
  stage.Camera()->background = papers[0];
  const Ref<Mesh> square = Resources::Load<Mesh>("Quad");
  // the flames must point up
  Put(square, "FlamesMaterial", {-1.15f, 3.6f, 0})->Placement()->SetRotation(Quat::Euler({0, 0, 90}));
  Put(square, "LiquidMaterial", {1.15f, 3.6f, 0});
  // SharedMaterial returns the copy that Put made, which is why its values can be set freely here.
  ValueSet& waves = Put(Resources::Load<Mesh>("Facets"), "WavesMaterial", {-1.15f, 1.2f, 0})->SharedMaterial()->values;
  waves.Set(Property("_Albedo"), papers[1]);
  waves.Set(Property("_FresnelColor"), papers[3]);
  Put(square, "VortexMaterial", {1.15f, 1.2f, 0})->SharedMaterial()->values.Set(Property("_Tint"), light::kLamp);
  MeshRenderer* blend = Put(square, "TwoColoursMaterial", {-1.15f, -1.2f, 0});
  blend->SharedMaterial()->SetMainTexture(Resources::Load<Texture>("StarTexture"));
  blend->SharedMaterial()->values.Set(Property("_TopColor"), Color{1, 1, 1, 1});
  blend->SharedMaterial()->values.Set(Property("_BottomColor"), Color{1, 0.3f, 0.6f, 1});
  MeshRenderer* box = Put(Resources::Load<Mesh>("RibbonDot"), "BoxMaterial", {1.15f, -1.2f, 0});
  box->SharedMaterial()->values.Set(Property("_Color"), papers[3]);
  // Quaternion products depend on their order, so swapping these two turns would tilt the box
  // differently.
  box->Placement()->SetRotation(Quat::Euler({-50, 0, 0}) * Quat::Euler({0, 30, 0}));
  // The embers are a complete scene object and not a mesh with a material, so they are
  // instantiated and placed without Put.
  SceneObject* embers = Instantiate(*Resources::Load<SceneObject>("FireEmbers"));
  embers->Transform()->SetPosition({0, -3.6f, 0});
  embers->Transform()->SetRotation(Quat::Euler({-90, 0, 0}));
  stage.Wait(1);
});

}  // namespace lumaro
