#include "engine/assets/Animation.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Shader.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "engine/stage/Stage.h"
#include "game/componentlibrary/lighting/LightingSceneForTests.h"
#include "game/componentlibrary/props/BSpline.h"
#include "game/componentlibrary/props/LowPolyWavesUIElement.h"
#include "game/componentlibrary/props/SmallComponents.h"

namespace lumaro {

namespace {

// Moves its object along a curve, again and again.
class SplineTraveller final : public Component {
 public:
  BSpline way;
  void OnUpdate() override {
    const float share = std::fmod(static_cast<float>(FrameClock::Current().Time()) / 4, 1.0f);
    Vec3 place;
    Quat turn;
    way.GetTransform(share, place, turn);
    Placement()->SetPosition(place);
    Placement()->SetRotation(turn);
  }
  using Authored = Fields<Component>;
};

MeshRenderer* PutProp(const char* name, Vec3 place, Color color) {
  auto* renderer = SceneObject::Create(name)->AddComponent<MeshRenderer>();
  renderer->GetComponent<MeshHolder>()->SetSharedMesh(BoxMesh());
  renderer->SetSharedMaterial(Material::Create(Shader::Find("Kestrun/Uber Shader")));
  renderer->SharedMaterial()->SetColor(color);
  renderer->Placement()->SetPosition(place);
  return renderer;
}

// A mesh of folded paper, one unit wide and high.
Ref<Mesh> WaveMesh() {
  constexpr int kCells = 8;
  const Ref<Mesh> mesh = Mesh::Create("Waves");
  std::vector<Vec3> vertices;
  std::vector<Vec4> tints;
  std::vector<int> triangles;
  for (int y = 0; y <= kCells; ++y)
    for (int x = 0; x <= kCells; ++x) {
      const Vec2 at{static_cast<float>(x) / kCells, static_cast<float>(y) / kCells};
      vertices.push_back({at.x - 0.5f, at.y - 0.5f, 0});
      tints.push_back({std::sin(static_cast<float>(3 * x + y)), std::cos(static_cast<float>(x + 2 * y)), 0, 0});
      const int corner = y * (kCells + 1) + x, above = corner + kCells + 1;
      if (x < kCells && y < kCells)
        triangles.insert(triangles.end(), {corner, above, above + 1, above + 1, corner + 1, corner});
    }
  mesh->SetVertices(vertices);
  mesh->SetUv(2, tints);
  mesh->SetTriangles(triangles);
  return mesh;
}

// Adds an anchor on a sprite's edge, an animation that is started by its name, and particles that change their colour.
void AddSmallHelpers(Stage& stage, SceneObject& animated) {
  auto* sheet = SceneObject::Create("Sheet")->AddComponent<SpriteRenderer>();
  sheet->SetPicture(Sprite::Create(Texture2D::Create(8, 8), {0, 0, 8, 8}, {0.5f, 0.5f}, 100, {2, 2, 2, 2}));
  sheet->size = {1, 0.5f};
  sheet->Placement()->SetPosition({2.5f, -2.5f, 0});
  auto* anchored = SceneObject::Create("Flag", sheet->Placement())->AddComponent<UISlicedSpriteAnchor>();
  anchored->spriteToAnchorTo = sheet;
  anchored->verticalAnchor = UISlicedSpriteAnchor::VerticalAnchor::Top;
  stage.Step("a taller sheet", [=] { sheet->size = {1, 1.5f}; });
  stage.Expect("the flag stays on its edge", [=] { return anchored->Placement()->LocalPosition().y == 0.75f; });

  const Ref<AnimationClip> jump = New<AnimationClip>();
  jump->length = 0.5f;
  auto* animation = SceneObject::Create("Below", animated.Transform())->AddComponent<Animation>();
  animation->AddClip(jump, "Jump");
  auto* trigger = animated.AddComponent<TriggerChildAnimators>();
  trigger->trigger = "Jump";
  stage.Step("trigger", [=] { trigger->Trigger(); });
  stage.Expect("the animation below plays", [=] { return animation->IsPlaying(); });

  auto* sparks = SceneObject::Create("Sparks")->AddComponent<ParticleSystem>();
  auto* tint = sparks->Owner()->AddComponent<TintParticle>();
  tint->ParticleEffects = {{sparks, 0.5f}};
  stage.Step("tint", [=] { tint->SetColour({0, 0, 0, 1}); });
  stage.Expect("the sparks are grey", [=] { return sparks->startColor == Color{0.5f, 0.5f, 0.5f, 1}; });
}

}  // namespace

static const AddStage props("scene components", [](Stage& stage) {
  ProvideSceneShaders();
  const Papers& papers = PapersNamed("lagoon");
  stage.Camera()->background = papers[0];
  auto* sun = SceneObject::Create("Sun")->AddComponent<engine::Light>();
  sun->type = LightType::Directional;
  sun->intensity = 0.6f;
  sun->Placement()->SetRotation(Quat::Euler({40, 30, 0}));
  RenderSettings::Current().ambientEquator = RenderSettings::Current().ambientGround = {0.5f, 0.5f, 0.5f, 1};

  MeshRenderer* bobbing = PutProp("Bobbing", {-2, 2.5f, 0}, papers[3]);
  bobbing->Owner()->AddComponent<BobMotion>()->Height = 0.5f;
  MeshRenderer* rocking = PutProp("Rocking", {0, 2.5f, 0}, papers[4]);
  auto* rotator = rocking->Owner()->AddComponent<ConstantRotator>();
  rotator->RotationType = ConstantRotator::MotionType::BackAndForth;
  rotator->RotationSpeed = {0, 2, 2};
  rotator->RotationRange = {0, 40, 15};
  MeshRenderer* held = PutProp("Turned by a finger", {2, 2.5f, 0}, light::kLamp);
  auto* byFinger = held->Owner()->AddComponent<InputRotator>();
  PutProp("Growing", {-2, 0, 0}, papers[5])->Owner()->AddComponent<ScaleAnimator>();

  auto* traveller = PutProp("Travelling", {}, light::kMoon)->Owner()->AddComponent<SplineTraveller>();
  traveller->Placement()->SetLocalScale({0.5f, 0.5f, 0.8f});
  std::vector<Ref<Transform>> points;
  for (Vec3 place : {Vec3{-1, -1, 0}, {0, 1, 1}, {2, 1, 0}, {3, -1, -1}, {1, -2, 0}, {-1, -1, 0}}) {
    points.emplace_back(SceneObject::Create("Point")->Transform());
    points.back()->SetPosition(place);
  }
  traveller->way.Setup(points);

  SceneObject* sheet = SceneObject::Create("Waves", stage.Canvas()->Transform());
  sheet->SetActive(false);
  auto* waves = sheet->AddComponent<LowPolyWavesUIElement>();
  waves->mesh = WaveMesh();
  auto* area = As<RectTransform>(sheet->Transform());
  area->SetSizeDelta({500, 300});
  area->SetLocalPosition({0, -500, 0});
  sheet->SetActive(true);

  const auto prefs = New<MemoryPrefsStorage>();
  prefs->SetString("CachedPlayerUsername", "Ada");
  stage.Services().Bind<IPrefsStorage>().FromInstance(prefs);
  stage.Services().Initialize();
  SceneObject* board = SceneObject::Create("Sign");
  auto* sign = board->AddComponent<NameText>();
  sign->GetComponent<SwayText3D>()->SetFontSize(5);
  sign->Placement()->SetPosition({-2.5f, -2, 0});
  for (Component* component : sign->Owner()->Components()) stage.Services().Inject(*component);
  stage.Expect(
      "the player's name stands there, in one line",
      [=] {
        const Ref<engine::Mesh> letters = sign->GetComponent<MeshHolder>()->SharedMesh();
        if (sign->nameText != "Ada" || !letters || letters->Vertices().empty()) return false;
        const auto [lowest, highest] = std::ranges::minmax(letters->Vertices(), {}, &Vec3::y);
        return highest.y - lowest.y < 0.7f;
      },
      /*withinSeconds=*/1);

  AddSmallHelpers(stage, *bobbing->Owner());

  const Ref<SceneObject> passing = PutProp("Passing", {0, -3.5f, 0}, light::kBad)->Owner();
  stage.Step("let it pass", [=] { passing->AddComponent<DestroyAfterSeconds>()->Seconds = 0.5f; });
  stage.Expect("it has gone", [=] { return !passing; }, /*withinSeconds=*/1);
  stage.Drag(stage.Canvas(), {200, 0});
  stage.Expect("the lamp box turns on", [=] { return byFinger->IsRotating(); });
  stage.Wait(1);
});

}  // namespace lumaro
