#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/MeshCollider.h"
#include "engine/render/RenderTexture.h"
#include "engine/stage/StagePlayer.h"
#include "game/componentlibrary/lighting/LightingSceneForTests.h"
#include "game/componentlibrary/lighting/RenderQueues.h"
#include "game/graphics/GlobalShaderDefines.h"
#include "game/graphics/GraphicsFeature.h"

namespace lumaro {

template <class T>
static T Global(const char* name) {
  return Shader::Globals().Get<T>(Property(name));
}

static bool IsOn(const char* keyword) {
  return std::ranges::find(Shader::Keywords(), keyword) != Shader::Keywords().end();
}

template <class T>
static T* Made() {
  return SceneObject::Create(std::string(ShortName(KeyOf<T>())))->AddComponent<T>();
}

// The stage checks its own pixels. It needs a display for that.
TEST(Lighting, EachEffectIsSeen) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  const std::unique_ptr<Display> display = Display::Open("Test", 480, 360);
  ASSERT_TRUE(display);
  Screen::Tell(*display);
  const auto all = AddStage::All();
  const auto wanted =
      std::ranges::find_if(all, [](const AddStage* each) { return each->name == std::string("lighting"); });
  auto player = New<StagePlayer>(**wanted);
  const TaskHandle pressed = StartAsync(player->PressAll());
  for (int frames = 0; !pressed.Done() && frames < 1000; ++frames) FrameLoop::Tick(1 / 60.0f);
  EXPECT_TRUE(pressed.Done());
  for (const std::string& failure : player->Failures()) ADD_FAILURE() << failure;
  player->Close();
  FrameLoop::Quit();
}

TEST(LightingPresetController, SetsAmbientLightAndOneFog) {
  auto* presets = Made<LightingPresetController>();
  presets->lightingPreset = LightingPresetController::LightingPreset::Dusk;
  presets->SetPreset();
  EXPECT_TRUE(RenderSettings::Current().fog);
  EXPECT_EQ(RenderSettings::Current().fogMode, FogMode::ExponentialSquared);
  EXPECT_EQ(RenderSettings::Current().ambientEquator, (Color{0.59f, 0.35f, 0.35f, 1}));
  EXPECT_EQ(Global<float>("_HeightDensity"), 8);
  EXPECT_TRUE(IsOn("_FCOL_SUN"));

  ubershader::FogSettings* fog = ubershader::FogSettings::instance->get();
  fog->Owner()->SetActive(false);
  auto* later = Made<LightingPresetController>();
  later->lightingPreset = LightingPresetController::LightingPreset::Night;
  later->SetPreset();
  fog->Owner()->SetActive(true);
  EXPECT_EQ(FindComponents<ubershader::FogSettings>(), std::vector{fog});
  EXPECT_FLOAT_EQ(Global<float>("_FogDensity"), 0.02f);
  EXPECT_EQ(Global<Color>("_FogColor2"), (Color{0, 0, 0, 1}));
  EXPECT_TRUE(IsOn("_FCOL_FLAT") && !IsOn("_FCOL_SUN"));
}

TEST(Fog, ASecondOneLeavesOnlyItsValues) {
  auto* first = Made<shaders::FogSettings>();
  EXPECT_FLOAT_EQ(Global<float>("_FogDensity"), 0.01f);
  SceneObject* extra = SceneObject::Create("extra");
  extra->SetActive(false);
  extra->AddComponent<shaders::FogSettings>()->fogDensity = 50;
  const Ref<SceneObject> seen = extra;
  extra->SetActive(true);
  EXPECT_FALSE(seen);
  EXPECT_FLOAT_EQ(Global<float>("_FogDensity"), 0.5f);
  EXPECT_TRUE(RenderSettings::Current().fog);
  first->SetEnabled(false);
  EXPECT_FALSE(RenderSettings::Current().fog);
  first->SetEnabled(true);
  EXPECT_TRUE(RenderSettings::Current().fog);
}

TEST(ShaderColorCorrection, TellsWhereTheMiddlesOfTheTablesPixelsLie) {
  auto* grading = Made<shaders::ShaderColorCorrection>();
  EXPECT_FALSE(IsOn("POST_PROCESSING"));
  grading->lutTexture = Texture3D::Create(32);
  grading->SetupKeywords();
  EXPECT_TRUE(IsOn("POST_PROCESSING"));
  EXPECT_EQ(Global<float>("_CCScale"), 0.96875f);
  EXPECT_EQ(Global<float>("_CCOffset"), 0.015625f);
  grading->SetEnabled(false);
  EXPECT_FALSE(IsOn("POST_PROCESSING"));
}

TEST(RenderQueues, NeitherANameNorAPlaceComesTwice) {
  auto* queues = Made<shaders::RenderQueues>();
  queues->AddDefaults();
  queues->Add("Custom", 2000);
  queues->Add("Overlay", 1);
  std::string names;
  for (const RenderQueue& queue : queues->Queues) names += queue.Name + " ";
  EXPECT_EQ(names, "Background Stencil Mask Geometry AlphaTest GeometryLast Transparent Overlay ");
}

TEST(SupportMapPresets, OnlyOwnOnesCanBeChanged) {
  auto* presets = Made<pbr::SupportMapPresets>();
  presets->AddDefaults();
  presets->Add({.Name = "Custom", .Red = pbr::SurfaceProperty::Height});
  std::string editable, withAlpha;
  for (const pbr::SupportMapDescription& each : presets->Descriptions) {
    if (pbr::SupportMapPresets::IsEditable(each)) editable += each.Name;
    if (each.Contains(pbr::SurfaceProperty::Mask)) withAlpha += each.Name + " ";
  }
  EXPECT_EQ(editable, "Custom");
  EXPECT_EQ(withAlpha, "Character Environment ");
}

TEST(GlobalShaderDefines, EachFamilyTakesItsOwnFromTheContent) {
  SceneObject* settings = SceneObject::Create(kDefaultShaderDefines);
  settings->AddComponent<shaders::GlobalShaderDefines>()->shaderLOD = ShaderLOD::Medium;
  settings->AddComponent<pbr::GlobalShaderDefines>()->debugMode = pbr::GlobalShaderDefines::DebugMode::Fog;
  KeepAcrossSceneLoads(*settings);
  Resources::Provide(kDefaultShaderDefines, settings);
  GraphicsFeature::SetupShaders();
  ubershader::GlobalShaderDefines::SetupDefault();
  EXPECT_EQ(Shader::MaximumDetail(), 400);
  shaders::GlobalShaderDefines::SetupDefault();
  EXPECT_EQ(Shader::MaximumDetail(), 200);
  SceneManager::LoadScene("First");
  for (int i = 0; i < 3; ++i) FrameLoop::Tick(0.1f);
  EXPECT_EQ(Shader::MaximumDetail(), 100) << "the last family's";
  EXPECT_EQ(Global<int>("DEBUG_MODE"), 7);
  EXPECT_TRUE(IsOn("_DEBUG"));
}

// There are two probes, a red and a blue one. The vertex is at the red one, or halfway between the two.
TEST(LightProbesToVertColour, PaintsTheLightOfThePlace) {
  auto probe = [](Vec3 place, int channel) {
    LightProbe made{place};
    made.coefficients[channel][0] = 2;
    return made;
  };
  RenderSettings::Current().lightProbes = {probe({0, 0, 0}, 0), probe({4, 0, 0}, 2)};
  using enum LightProbesToVertColour::BlendMode;
  constexpr float kHalf = 0.7353569f;  // a brightness of one half, as screens store it
  const struct {
    LightProbesToVertColour::BlendMode mode;
    bool perCorner;
    Color first, second;
  } cases[] = {
      {overWrite, true, {1, 0, 0, 0.5f}, {kHalf, 0, kHalf, 0.5f}},
      {overWrite, false, {1, 0, 0, 0.5f}, {1, 0, 0, 0.5f}},
      {multiply, true, {0.5f, 0, 0, 0.5f}, {kHalf / 2, 0, kHalf / 4, 0.5f}},
      {smartBlend, true, {1, 0, 0, 0.5f}, {kHalf, 0, kHalf * (kHalf + 0.25f), 0.5f}},
  };
  for (auto& c : cases) {
    const Ref<Mesh> mesh = Mesh::Create("line");
    mesh->SetVertices(std::array{Vec3{0, 0, 0}, Vec3{1, 0, 0}});
    mesh->SetColors(std::array{Color{0.5f, 0.5f, 0.25f, 0.5f}, Color{0.5f, 0.5f, 0.25f, 0.5f}});
    auto* renderer = Made<MeshRenderer>();
    renderer->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
    renderer->Placement()->SetLocalScale({2, 2, 2});
    auto* painter = renderer->Owner()->AddComponent<LightProbesToVertColour>();
    painter->blendMode = c.mode;
    painter->perVertProbeRef = c.perCorner;
    for (int again = 0; again < 2; ++again) {  // each run starts with the original mesh
      painter->Bake(/*enableAO=*/false);
      const std::span<const Color> painted = renderer->GetComponent<MeshHolder>()->SharedMesh()->Colors();
      for (auto [is, should] : {std::pair(painted[0], c.first), {painted[1], c.second}}) {
        EXPECT_NEAR(is.r, should.r, 0.001f) << EnumName(c.mode);
        EXPECT_NEAR(is.b, should.b, 0.001f) << EnumName(c.mode);
        EXPECT_EQ(is.a, should.a);
      }
    }
    EXPECT_FALSE(renderer->lighting.lightProbes);
  }
  auto* manager = Made<LightProbeToVertColourManager>();
  manager->ListAll();
  manager->AssignColliders();
  manager->AssignColliders();
  EXPECT_EQ(FindComponents<MeshCollider>().size(), std::size(cases));
  manager->LinkAll();
  EXPECT_EQ(manager->p2V[0]->GetComponent<MeshHolder>()->SharedMesh()->Colors()[0], (Color{0.5f, 0.5f, 0.25f, 0.5f}));
  const std::vector<Color> blended =
      manager->p2V[0]->BlendColorArrays(std::array{Color{0, 0, 0, 0}, Color{}}, {Color{1, 1, 1, 1}, Color{}}, 0.25f);
  EXPECT_EQ(blended[0], (Color{0.25f, 0.25f, 0.25f, 0.25f}));
}

TEST(ShadowProjector, KnowsTheHighestLayer) {
  const std::pair<int, int> cases[] = {{1, 0}, {2, 1}, {6, 2}, {0, 31}, {-1, 31}};
  for (auto [mask, layer] : cases) EXPECT_EQ(ubershader::ShadowProjector::ToLayer(mask), layer) << mask;
}

TEST(ShadowProjector, HasNoWorkWithoutReceivers) {
  Made<MeshRenderer>();
  auto* projector = Made<ubershader::ShadowProjector>();
  EXPECT_FALSE(projector->Enabled());
  EXPECT_FALSE(projector->GetComponent<Camera>()->Enabled());
}

TEST(Lighting, WithoutTheirShadersEffectsLeaveThePictureAlone) {
  auto* main = Made<Camera>();
  main->isMain = true;
  auto* rays = main->Owner()->AddComponent<GodRaysImageEffect>();
  Made<GodLightSource>();
  auto* projector = Made<shaders::ShadowProjector>();
  FrameLoop::Tick(0.1f);
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(main->cullingMask, -1);
  EXPECT_FALSE(rays->ChangesImage());
  EXPECT_FALSE(main->GetComponent<GodExtrusionCameraEffect>());
  EXPECT_FALSE(projector->GetComponent<Camera>()->Enabled());
}

TEST(GodLightSource, GivesTheMainCameraItsLayersBack) {
  Screen::SetResolution(1920, 1080, /*fullScreen=*/false);
  auto* flat = Made<Camera>();
  flat->isMain = flat->orthographic = true;
  auto* main = Made<Camera>();
  main->isMain = true;
  auto* light = Made<GodLightSource>();
  light->imageEffect = New<Material>();
  light->Placement()->SetPosition({1, 2, 3});
  for (int again = 0; again < 2; ++again) {
    light->SetEnabled(true);
    FrameLoop::Tick(0.1f);
    EXPECT_EQ(main->cullingMask, ~2);
    auto* effect = main->GetComponent<GodExtrusionCameraEffect>();
    ASSERT_TRUE(effect);
    EXPECT_EQ(effect->godRT->Width(), 576);
    EXPECT_EQ(effect->godRT->Height(), 324);
    light->SetEnabled(false);
    EXPECT_EQ(main->cullingMask, -1);
    EXPECT_FALSE(main->GetComponent<GodExtrusionCameraEffect>());
    EXPECT_EQ(main->Placement()->ChildCount(), 0);
  }
  light->Placement()->SetPosition({9, 9, 9});
  light->SetEnabled(true);
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(Global<Vec4>("_GodOrigin"), (Vec4{9, 9, 9, 0}));
  light->Placement()->SetPosition({1, 1, 1});
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(Global<Vec4>("_GodOrigin"), (Vec4{9, 9, 9, 0})) << "it does not follow";
}

namespace {
struct LooksCounter final : Component, ICameraEffect {
  int looks = 0;
  void OnBeforeRender() override { ++looks; }
  using Authored = Fields<Component>;
};
}  // namespace

TEST(RenderToTexture, LooksWhenItShould) {
  using enum RenderToTextureCaptureMode;
  const std::pair<RenderToTextureCaptureMode, int> cases[] = {{SingleFrame, 1}, {EveryFrame, 11}, {Periodic, 4}};
  for (auto [mode, looks] : cases) {
    auto* capturing = Made<RenderToTexture>();
    capturing->captureType = mode;
    capturing->disableOnCapture = false;
    capturing->Owner()->AddComponent<Camera>();
    auto* counter = capturing->Owner()->AddComponent<LooksCounter>();
    for (int frame = 0; frame < 10; ++frame) FrameLoop::Tick(0.04f);
    EXPECT_EQ(counter->looks, looks) << EnumName(mode);
  }
}

TEST(AttachToCamera, NeedsACameraWithPerspective) {
  const Ref<AttachToCamera> lost = Made<AttachToCamera>();
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.1f);
  EXPECT_FALSE(lost);
  auto* main = Made<Camera>();
  main->isMain = true;
  auto* attached = Made<AttachToCamera>();
  attached->offset = {0, 1, 5};
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.1f);
  EXPECT_EQ(attached->Placement()->Parent(), main->Placement());
  EXPECT_EQ(attached->Placement()->LocalPosition(), (Vec3{0, 1, 5}));
}

}  // namespace lumaro
