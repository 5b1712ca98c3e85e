/*
 * Builds a complete scene in the constructor of LightingScene and offers switches and measurements
 * for it. The caller passes the camera; the helpers then create the objects and keep references to
 * them in public fields, so that a test can change single parts. Shadows, shafts and rays start
 * switched off, and the two grading fields stay empty until a test fills them. Put() collects the
 * materials that UseFamily() later moves between the shader families. Seen() draws the scene and
 * reads back one colour, with which a test can check an effect.
 */
#pragma once
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/lighting/FogSettings.h"
#include "game/componentlibrary/lighting/LightProbesToVertColour.h"
#include "game/componentlibrary/lighting/LightShafts.h"
#include "game/componentlibrary/lighting/LightingPresetController.h"
#include "game/componentlibrary/lighting/RenderToTexture.h"
#include "game/componentlibrary/lighting/ShaderColorCorrection.h"
#include "game/componentlibrary/lighting/ShadowProjector.h"
#include "game/componentlibrary/props/LookAt.h"
#include "game/componentlibrary/props/MeshCombine.h"
#include "game/componentlibrary/props/SceneDressing.h"
#include "game/componentlibrary/props/SceneMotion.h"
#include "game/componentlibrary/props/ScreenshotHelper.h"
#include "game/componentlibrary/testing/SceneExhibits.h"

namespace lumaro {

// Simulates an animation: resets the pose of a joint in each frame.
class AnimatedPose final : public Component {
 public:
  // Each update puts the joint back to this rotation, so a turn that another component made in the
  // frame before does not add up.
  Quat pose;
  void OnUpdate() override { Placement()->SetLocalRotation(pose); }
  using Authored = Fields<Component>;
};

// A test scene: a row of pillars in a paper box, with every lighting component.
class LightingScene final : public Object {
 public:
  // These are layer numbers, not masks. A mask needs a shift: kShining is 1 and gives the mask 2,
  // kCasting is 2 and gives 4.
  enum Layer { kUsual = 0, kShining = 1, kCasting = 2 };
  static constexpr float kFar = 34;  // distance of the last pillars from the centre

  // The order of the steps matters. The shaders must be provided before any material looks one up,
  // MakeHead() needs `caster` as its target, and SetFog() later relies on the fog settings that
  // the preset obtains here.
  explicit LightingScene(Camera& eye) : camera(&eye) {
    ProvideSceneShaders();
    camera->Placement()->SetPosition({0, 4.5f, -13});
    camera->Placement()->SetRotation(Quat::Euler({10, 0, 0}));
    camera->fieldOfView = 75;  // degrees; this also shows the objects at the sides on a phone that is held upright
    camera->farClip = 400;

    sun = SceneObject::Create("Sun")->AddComponent<engine::Light>();
    sun->type = LightType::Directional;
    sun->color = {1, 0.9f, 0.75f, 1};
    sun->intensity = 0.7f;
    sun->Placement()->SetRotation(Quat::Euler({40, 25, 0}));

    const Papers& papers = PapersNamed("dusk");
    MakeSky(papers);
    ground = Put("Ground", BoxMesh(), {0, -0.25f, 10}, {60, 0.5f, 90}, papers[3]);
    for (int i = 0; i < 10; ++i) {
      // The integer division puts two pillars at each depth, the even one at the left: 0 and 1
      // stand at 0, 2 and 3 at 8.5, and 8 and 9 at 34.
      const float side = i % 2 ? 4.5f : -4.5f, depth = kFar / 4 * static_cast<float>(i / 2);
      pillars.push_back(Put("Pillar", BoxMesh(), {side, 2.5f, depth}, {1.2f, 5, 1.2f}, papers[4]));
    }
    caster = Put("Caster", BoxMesh(), {0, 1.8f, -2}, {1.4f, 1.4f, 1.4f}, light::kLamp);
    caster->Owner()->layer = kCasting;
    // This also removes the keyword for projected shadows that Put() has just added.
    caster->SharedMaterial()->keywords.clear();  // the object casts no shadow on itself
    auto* turning = caster->Owner()->AddComponent<ConstantRotator>();
    turning->RotationSpeed = {0, 40, 0};

    presets = SceneObject::Create("Presets")->AddComponent<LightingPresetController>();
    presets->LightingPresetAfternoon();
    MakeShadows();
    MakeShafts();
    MakeHead();
    MakeBakedBallMesh();
    MakeMonitor();
    MakeStones(papers);
  }

  // Each object gets a material of its own, so changing one object's colour, keywords or values
  // leaves the others alone. Place and size are those of an object without a parent; callers that
  // attach it without keeping the world placement use them as local values.
  MeshRenderer* Put(const char* name, const Ref<Mesh>& mesh, Vec3 place, Vec3 size, Color color) {
    auto* renderer = SceneObject::Create(name)->AddComponent<MeshRenderer>();
    renderer->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
    renderer->Placement()->SetPosition(place);
    renderer->Placement()->SetLocalScale(size);
    const Ref<Material> material = Material::Create(Shader::Find("Kestrun/Uber Shader"));
    material->SetName(name);
    material->SetColor(color);
    material->keywords.emplace_back("SHADOWS_PROJECTED");
    renderer->SetSharedMaterial(material);
    lit.push_back(material);
    return renderer;
  }

  void SetSky(const Papers& papers) {
    skyColors->skyCol = papers[1];
    skyColors->horizonCol = papers[4];
    skyColors->groundCol = papers[0];
  }

  // Selects the uber shaders or the plain ones.
  void UseFamily(bool uber) {
    // Only the program changes; colours, values and keywords stay in the material. The sky is not
    // in this list and keeps its shader.
    for (const Ref<Material>& material : lit)
      material->program = Shader::Find(uber ? "Kestrun/Uber Shader" : "Kestrun/Plain Shader");
  }

  // Switches off shadows, fog, shafts and colour grading.
  void SwitchAllOff() {
    uberShadows->SetEnabled(false);
    plainShadows->SetEnabled(false);
    // The whole object is switched here, since MakeShafts() creates it inactive. Disabling
    // GodLightSource also gives the main camera its layers back.
    shafts->Owner()->SetActive(false);
    rays->SetEnabled(false);
    // These two exist only after a test has created them.
    if (uberGrading) uberGrading->SetEnabled(false);
    if (plainGrading) plainGrading->SetEnabled(false);
    SetFog(ubershader::FogSettings::FogType::None);
    UseFamily(/*uber=*/true);
  }

  void SetFog(ubershader::FogSettings::FogType type) {
    // There is no check for a missing component, because the preset in the constructor has already
    // obtained or created one.
    const Ref<ubershader::FogSettings> fog = *ubershader::FogSettings::instance;
    fog->fogType = type;
    fog->fogCol = ubershader::FogSettings::FogColor::Flat;
    fog->skyColor = kFogColor;
    fog->fogStart = 8;
    // The camera stands at z = -13, so the last pillars are about 47 units away from it, beyond
    // this distance.
    fog->fogEnd = kFar;
    fog->fogDensity = 6;
    fog->fogHeight = 1;
    fog->heightDensity = 2;
    fog->SetupKeywords();
  }

  // Seen() returns the colour that the main camera draws at a place of the scene. It needs a display.
  static bool CanSee() { return Display::Current() != nullptr; }
  // Each call draws a whole picture, so it is slow. The result is the colour at the pixel of
  // `place`, which belongs to another object if one stands in front. The division turns pixels
  // into the shares from 0 to 1 that Sample() is given.
  Color Seen(Vec3 place) const {
    const Ref<Texture2D> picture = ScreenshotHelper::RenderCamera(*camera, Screen::Width(), Screen::Height());
    const Vec3 at = camera->WorldToScreenPoint(place);
    return picture->Sample(at.x / static_cast<float>(Screen::Width()), at.y / static_cast<float>(Screen::Height()));
  }
  static float Brightness(Color color) { return (color.r + color.g + color.b) / 3; }
  // Half of the pillar's depth of 1.2 is taken off to reach the side that faces the camera: for
  // the last pillar z is 34 - 0.6 = 33.4.
  Vec3 FarPillar() const { return pillars.back()->Placement()->Position() - Vec3{0, 0, 0.6f}; }
  // The height 0 is the top of the ground, whose centre lies at -0.25 and whose thickness is 0.5.
  Vec3 UnderCaster() const { return {caster->Placement()->Position().x, 0, caster->Placement()->Position().z}; }

  // Colour grading tables for the tests: the cube makes the picture brighter, the strip makes it grey.
  static Ref<Texture3D> LightCube() {
    constexpr int kSide = 16;
    const Ref<Texture3D> cube = Texture3D::Create(kSide);
    auto pixel = cube->Pixels().begin();
    // Red runs fastest and blue slowest, so the colour r, g, b lands at the index r + 16 * g + 256
    // * b. The loops fill all 4096 entries in exactly this order.
    for (int b = 0; b < kSide; ++b)
      for (int g = 0; g < kSide; ++g)
        for (int r = 0; r < kSide; ++r) *pixel++ = Packed(Mixed(At(r, g, b, kSide), light::kMoonCore, 0.5f));
    return cube;
  }
  static Ref<Texture2D> GreyStrip() {
    constexpr int kSide = 16;
    const Ref<Texture2D> strip = Texture2D::Create(kSide * kSide, kSide);
    for (int g = 0; g < kSide; ++g)
      for (int x = 0; x < kSide * kSide; ++x) {
        // The strip holds 16 squares side by side, one for each step of blue. Red runs across a
        // square and green over the rows: x = 37 means red 5 in square 2.
        const float grey = Brightness(At(x % kSide, g, x / kSide, kSide));
        strip->Pixels()[g * kSide * kSide + x] = Packed({grey, grey, grey, 1});
      }
    // Comes after the last pixel is written, so that the texture takes over the complete table.
    strip->Apply();
    return strip;
  }

  static constexpr Color kFogColor{0.6f, 0.35f, 0.55f, 1};
  Ref<Camera> camera;
  Ref<engine::Light> sun;
  Ref<MeshRenderer> ground, caster, bakedBall, monitor;
  Ref<RenderToTexture> filming;
  std::vector<Ref<MeshRenderer>> pillars;
  Ref<SkyGradientSetter> skyColors;
  Ref<LightingPresetController> presets;
  Ref<ubershader::ShadowProjector> uberShadows;
  Ref<shaders::ShadowProjector> plainShadows;
  Ref<GodLightSource> shafts;
  Ref<GodRaysImageEffect> rays;
  Ref<ubershader::ShaderColorCorrection> uberGrading;
  Ref<shaders::ShaderColorCorrection> plainGrading;
  Ref<LookAt> head;
  Ref<SceneObject> stones;

 private:
  static Color At(int r, int g, int b, int side) {
    // Divides by the number of steps, not of entries, so that the last index reaches full
    // brightness: with 16 entries, index 15 gives 1 and not 15/16. `side` must be at least 2.
    const float step = 1 / static_cast<float>(side - 1);
    return {static_cast<float>(r) * step, static_cast<float>(g) * step, static_cast<float>(b) * step, 1};
  }

  void MakeSky(const Papers& papers) {
    MeshRenderer* sky = Put("Sky", BallMesh(/*fromInside=*/true), {}, {300, 300, 300}, {});
    // Takes out the material that Put() has just added, because the next line replaces it. This
    // must directly follow Put(), since it removes the last entry.
    lit.pop_back();
    sky->SetSharedMaterial(Material::Create(Shader::Find("Kestrun/Sky")));
    skyColors = sky->Owner()->AddComponent<SkyGradientSetter>();
    skyColors->updatePerFrame = true;
    skyColors->horizonPow = 0.6f;
    skyColors->enableSun = true;
    SetSky(papers);
  }

  // Creates a shadow camera above the turning box. Each shader family has its own class.
  template <class Projector> Projector* MakeProjector() {
    SceneObject* object = SceneObject::Create("Shadow camera");
    // The object stays inactive while it is set up, and the projector is disabled before the
    // object becomes active. The projector therefore does not run with half of its settings, and a
    // test has to enable it.
    object->SetActive(false);
    object->Transform()->SetPosition({0, 9, -2});
    // A turn of 90 degrees around x makes the camera look straight down, from a height of 9 onto
    // the box at 1.8.
    object->Transform()->SetRotation(Quat::Euler({90, 0, 0}));
    auto* projector = object->AddComponent<Projector>();
    projector->projectionLayerMask = 1 << kCasting;
    auto* eye = object->template GetComponent<Camera>();
    eye->order = -5;
    eye->orthographic = true;
    eye->orthographicSize = 3;
    eye->farClip = 20;
    projector->SetEnabled(false);
    object->SetActive(true);
    eye->SetEnabled(false);
    return projector;
  }
  void MakeShadows() {
    uberShadows = MakeProjector<ubershader::ShadowProjector>();
    uberShadows->shadowColor = {0.25f, 0.2f, 0.4f, 1};
    plainShadows = MakeProjector<shaders::ShadowProjector>();
    plainShadows->distanceFade = false;
  }

  void MakeShafts() {
    MeshRenderer* disc = Put("Lamp", BallMesh(), {0, 5, 26}, {5, 5, 0.2f}, light::kLampCore);
    disc->Owner()->layer = kShining;
    disc->SharedMaterial()->values.Set(Property("_Baked"), 1.0f);  // shines without any light
    SceneObject* source = SceneObject::Create("Shafts");
    // Kept inactive so that GodLightSource begins only when a test activates the object, with its
    // layers and material already set. Until then the main camera draws the lamp like any other
    // object.
    source->SetActive(false);
    source->Transform()->SetPosition(disc->Placement()->Position());
    shafts = source->AddComponent<GodLightSource>();
    shafts->godLayers = 1 << kShining;
    shafts->imageEffect = Material::Create(Shader::Find("Kestrun/God Extrusion"));
    rays = camera->Owner()->AddComponent<GodRaysImageEffect>();
    rays->effectShader = Shader::Find("Kestrun/God Rays");
    rays->threshold = 0.8f;
    rays->SetEnabled(false);
  }

  void MakeHead() {
    SceneObject* character = SceneObject::Create("Character");
    character->Transform()->SetPosition({-2.4f, 2, -5});
    auto joint = [&](const char* name, Transform* parent, Vec3 place, float size, Color color) {
      SceneObject* object = SceneObject::Create(name, parent);
      object->Transform()->SetLocalPosition(place);
      object->AddComponent<AnimatedPose>();
      MeshRenderer* shown = Put("Skin", BallMesh(), {}, {size, size, size}, color);
      // The ball hangs below the joint and carries the size alone. The joint itself is not scaled,
      // so the size of the skull does not enlarge the eyes attached to it.
      shown->Placement()->SetParent(object->Transform(), /*keepWorldPlacement=*/false);
      return object->Transform();
    };
    Transform* skull = joint("bn_head", character->Transform(), {}, 1.2f, light::kChalk);
    // The signs mirror the eyes: -1 puts the left one at x = -0.25, and 1 puts the right one at
    // 0.25.
    for (float side : {-1.0f, 1.0f}) {
      Transform* eye =
          joint(side < 0 ? "bn_l_eye" : "bn_r_eye", skull, {side * 0.25f, 0.15f, 0.48f}, 0.34f, {1, 1, 1, 1});
      MeshRenderer* pupil = Put("Pupil", BallMesh(), {0, 0, 0.13f}, {0.16f, 0.16f, 0.12f}, {0.05f, 0.05f, 0.1f, 1});
      pupil->Placement()->SetParent(eye, /*keepWorldPlacement=*/false);
    }
    // The face is built towards +z, but the camera lies towards -z. Turning the parent after the
    // parts are attached turns all of them together.
    character->Transform()->SetRotation(Quat::Euler({0, 180, 0}));  // turns to the camera
    head = character->AddComponent<LookAt>();
    head->target = caster->Placement();
  }

  void MakeBakedBallMesh() {
    auto probe = [](Vec3 place, Color color) {
      LightProbe made{place};
      const float channels[] = {color.r, color.g, color.b};
      // Sets only the first coefficient of each colour channel, to twice the channel's value: a
      // red of 0.9 gives 1.8.
      for (int i = 0; i < 3; ++i) made.coefficients[i][0] = 2 * channels[i];
      return made;
    };
    // Replaces the list of probes and must happen before the bake below. The ball's centre at x =
    // 2.4 lies midway between the probes at 1.4 and 3.4, so its vertices lie between a red and a
    // blue light.
    RenderSettings::Current().lightProbes = {
        probe({1.4f, 1.5f, -5}, {0.9f, 0.1f, 0.1f, 1}), probe({3.4f, 1.5f, -5}, {0.1f, 0.2f, 0.9f, 1})};
    bakedBall = Put("Baked", BallMesh(), {2.4f, 1.5f, -5}, {1.8f, 1.8f, 1.8f}, {1, 1, 1, 1});
    bakedBall->SharedMaterial()->values.Set(Property("_Baked"), 1.0f);
    bakedBall->Owner()->AddComponent<LightProbesToVertColour>();
    // The manager comes last, when the ball already has its mesh and its LightProbesToVertColour
    // component.
    SceneObject::Create("Baker")->AddComponent<LightProbeToVertColourManager>()->DoBakeSequence(/*enableAO=*/false);
  }

  void MakeMonitor() {
    monitor = Put("Monitor", BoxMesh(), {2.2f, 6, -3}, {1.8f, 1.8f, 0.05f}, {1, 1, 1, 1});
    SceneObject* capturing = SceneObject::Create("Capturing");
    capturing->Transform()->SetPosition({0, 3, 8});
    // The turn of 180 degrees makes this camera look from z = 8 back towards the main camera,
    // tilted down by 12 degrees.
    capturing->Transform()->SetRotation(Quat::Euler({12, 180, 0}));
    capturing->AddComponent<Camera>();
    filming = capturing->AddComponent<RenderToTexture>();
    filming->captureType = RenderToTextureCaptureMode::EveryFrame;
    filming->disableOnCapture = false;
    filming->receivers = {monitor};
  }

  void MakeStones(const Papers& papers) {
    stones = SceneObject::Create("Stones");
    auto* palette = stones->AddComponent<TintPalette>();
    palette->palette = {papers[1], papers[2], papers[4]};
    // All 24 stones share this one mesh, while Put() gives each its own material.
    const Ref<Mesh> stone = BoxMesh();
    for (int i = 0; i < 24; ++i) {
      const float along = static_cast<float>(i);
      // The stones run from x = -5 to about 4.66, and the sine moves each by up to 1 around z =
      // -6.5, so the row is uneven but the same in each run.
      MeshRenderer* made = Put(
          "Stone", stone, {-5 + along * 0.42f, 0.15f, -6.5f + std::sin(along * 2.3f)}, {0.35f, 0.3f, 0.4f}, papers[3]);
      made->Placement()->SetParent(stones->Transform());
      made->Owner()->AddComponent<AutoTint>()->palette = palette;
    }
  }

  std::vector<Ref<Material>> lit;
};

}  // namespace lumaro
