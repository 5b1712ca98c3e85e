#include "art/SongArt.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/DrawStatistics.h"
#include "engine/render/QualitySettings.h"
#include "engine/stage/Stage.h"
#include "game/componentlibrary/lighting/LightingSceneForTests.h"
#include "game/componentlibrary/song/PostEffects.h"
#include "game/graphics/GlobalShaderDefines.h"
#include "game/text/SwayText.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

static bool AreAlike(Color a, Color b) {
  return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) < 0.02f;
}

// Adds a step whose name the picture shows too. It begins with the component that the step tries.
static void Try(Stage& stage, std::string what, std::function<void()> action) {
  auto* caption = FindInChildren(*stage.Canvas(), "Caption")->GetComponentInChildren<SwayText>();
  stage.Step(what, [=] {
    caption->SetText(what);
    action();
  });
}

static void AddTimesOfDay(Stage& stage, const Ref<LightingScene>& scene) {
  using enum LightingPresetController::LightingPreset;
  for (auto preset : {MidDay, Afternoon, Dusk, Night})
    Try(stage, Concat("LightingPresetController: ", EnumName(preset)), [=] {
      scene->presets->lightingPreset = preset;
      scene->presets->SetPreset();
    });
  Try(stage, "LightingPresetController: Afternoon again", [=] { scene->presets->LightingPresetAfternoon(); });
}

static void AddFogs(Stage& stage, const Ref<LightingScene>& scene) {
  using enum ubershader::FogSettings::FogType;
  for (auto type : {Linear, Exp, ExpHeight}) {
    Try(stage, Concat("ubershader::FogSettings: ", EnumName(type)), [=] { scene->SetFog(type); });
    if (type == Linear)
      stage.Expect("the far pillar has the fog's colour", [=] {
        return !scene->CanSee() || AreAlike(scene->Seen(scene->FarPillar()), scene->kFogColor);
      });
  }
  Try(stage, "No fog", [=] { scene->SwitchAllOff(); });
  stage.Expect("the far pillar has a colour of its own", [=] {
    return !scene->CanSee() || !AreAlike(scene->Seen(scene->FarPillar()), scene->kFogColor);
  });
  Try(stage, "shaders::FogSettings: thicker near the ground", [=] {
    scene->UseFamily(/*uber=*/false);
    auto* fog = SceneObject::Create("Plain fog")->AddComponent<shaders::FogSettings>();
    fog->skyColor = fog->sunColor = scene->kFogColor;
    fog->fogDensity = 6;
    fog->SetupKeywords();
  });
  stage.Expect("the far pillar has the fog's colour", [=] {
    return !scene->CanSee() || AreAlike(scene->Seen(scene->FarPillar()), scene->kFogColor);
  });
  Try(stage, "No fog", [=] {
    Destroy((*shaders::FogSettings::instance)->Owner());
    scene->SwitchAllOff();
  });
}

static void ExpectShadow(Stage& stage, const Ref<LightingScene>& scene, bool isThere) {
  stage.Expect(isThere ? "the ground is darker under the box" : "the ground has no shadow", [=] {
    if (!scene->CanSee()) return true;
    const float under = scene->Brightness(scene->Seen(scene->UnderCaster())),
                beside = scene->Brightness(scene->Seen(scene->UnderCaster() - Vec3{2, 0, 0}));
    return isThere ? under < beside * 0.8f : std::abs(under - beside) < 0.03f;
  });
}

static void AddShadows(Stage& stage, const Ref<LightingScene>& scene) {
  ExpectShadow(stage, scene, /*isThere=*/false);
  for (auto quality :
       {ubershader::ShadowProjector::ShadowQuality::Low, ubershader::ShadowProjector::ShadowQuality::Off}) {
    Try(stage, Concat("ubershader::ShadowProjector: blur ", EnumName(quality)), [=] {
      scene->uberShadows->shadowQuality = quality;
      scene->uberShadows->SetEnabled(true);
    });
    ExpectShadow(stage, scene, /*isThere=*/true);
  }
  Try(stage, "shaders::ShadowProjector: Hard", [=] {
    scene->SwitchAllOff();
    scene->UseFamily(/*uber=*/false);
    scene->plainShadows->SetQuality(shaders::ShadowProjector::ShadowQuality::Hard);
    scene->plainShadows->SetEnabled(true);
  });
  ExpectShadow(stage, scene, /*isThere=*/true);
  using enum shaders::ShadowProjector::ShadowQuality;
  for (auto quality : {Soft, SuperSoft}) {  // changes the quality while the component is enabled
    Try(stage, Concat("shaders::ShadowProjector: ", EnumName(quality)),
        [=] { scene->plainShadows->SetQuality(quality); });
    ExpectShadow(stage, scene, /*isThere=*/true);
  }
  Try(stage, "No shadow", [=] { scene->plainShadows->SetEnabled(false); });
  ExpectShadow(stage, scene, /*isThere=*/false);
  Try(stage, "shaders::ShadowProjector again", [=] { scene->plainShadows->SetEnabled(true); });
  ExpectShadow(stage, scene, /*isThere=*/true);
  Try(stage, "All off", [=] { scene->SwitchAllOff(); });
}

static void AddGrading(Stage& stage, const Ref<LightingScene>& scene) {
  auto isGrey = [=] {
    const Color sky = scene->Seen({0, 12, 40}), ground = scene->Seen({0, 0, -3.5f});
    return !AreAlike(sky, ground) && std::abs(ground.r - ground.b) < 0.02f;
  };
  Try(stage, "ubershader::ShaderColorCorrection: a table without colours", [=] {
    scene->uberGrading = SceneObject::Create("Grading")->AddComponent<ubershader::ShaderColorCorrection>();
    scene->uberGrading->lutTexture = scene->GreyStrip();
    scene->uberGrading->SetupKeywords();
  });
  stage.Expect("the ground is grey", [=] { return !scene->CanSee() || isGrey(); });
  Try(stage, "No table", [=] { scene->uberGrading->SetEnabled(false); });
  stage.Expect("the ground has its colour back", [=] { return !scene->CanSee() || !isGrey(); });
  Try(stage, "ubershader::ShaderColorCorrection again", [=] {
    scene->uberGrading->SetEnabled(true);
    scene->uberGrading->SetupKeywords();
  });
  stage.Expect("the ground is grey again", [=] { return !scene->CanSee() || isGrey(); });

  Try(stage, "ShaderColorCorrection3D: a cube that lightens", [=] {
    scene->SwitchAllOff();
    scene->UseFamily(/*uber=*/false);
    scene->plainGrading = SceneObject::Create("Cube")->AddComponent<ShaderColorCorrection3D>();
    scene->plainGrading->lutTexture = scene->LightCube();
    scene->plainGrading->SetupKeywords();
  });
  stage.Expect(
      "nothing is dark", [=] { return !scene->CanSee() || scene->Brightness(scene->Seen({0, 0, -3.5f})) > 0.5f; });
  Try(stage, "All off", [=] { scene->SwitchAllOff(); });
}

static void AddCurves(Stage& stage, const Ref<LightingScene>& scene) {
  const auto redOfGround = [=] { return scene->CanSee() ? scene->Seen({0, 0, -3.5f}).r : 0; };
  auto before = std::make_shared<float>();
  stage.Step("look at the ground", [=] { *before = redOfGround(); });
  Try(stage, "PostEffects: a curve that takes the red away", [=] {
    ProvideSongArt();
    auto* effects = scene->camera->Owner()->AddComponent<PostEffects>();
    effects->UseShader(Shader::Find("Lumaro/Colour Correction"));
    effects->SetCurves({{{0, 0, 0, 0}, {1, 0, 0, 0}}}, {}, {});
  });
  stage.Expect("the ground has no red", [=] { return !scene->CanSee() || redOfGround() < *before / 4; }, 0.2f);
  Try(stage, "All off", [=] { Destroy(scene->camera->GetComponent<PostEffects>()); });
}

static void AddShafts(Stage& stage, const Ref<LightingScene>& scene) {
  const Vec3 besideLamp{0, 1.5f, 26};
  auto before = std::make_shared<float>();
  stage.Step("look beside the lamp", [=] {
    if (scene->CanSee()) *before = scene->Brightness(scene->Seen(besideLamp));
  });
  auto isLighter = [=] { return !scene->CanSee() || scene->Brightness(scene->Seen(besideLamp)) > *before + 0.02f; };
  Try(stage, "GodLightSource with GodExtrusionCameraEffect: shafts from what shines",
      [=] { scene->shafts->Owner()->SetActive(true); });
  stage.Expect("light falls beside the lamp", isLighter, /*withinSeconds=*/0.2f);
  Try(stage, "GodOrigin: they start above the lamp", [=] {
    SceneObject* origin = SceneObject::Create("Origin");
    origin->Transform()->SetPosition(scene->shafts->Placement()->Position() + Vec3{0, 12, 0});
    origin->AddComponent<GodOrigin>();
  });
  stage.Expect(
      "the light beside it is stronger", [=] { return !scene->CanSee() || isLighter(); }, /*withinSeconds=*/0.2f);
  Try(stage, "All off", [=] { scene->SwitchAllOff(); });
  stage.Expect("no light beside it, and the lamp is there", [=] {
    return !scene->CanSee() || (!isLighter() && scene->Brightness(scene->Seen({0, 5, 25.8f})) > 0.8f);
  });
  Try(stage, "GodRaysImageEffect: shafts from whatever is bright", [=] { scene->rays->SetEnabled(true); });
  stage.Expect("light falls beside the lamp", isLighter, /*withinSeconds=*/0.2f);
  Try(stage, "All off", [=] { scene->SwitchAllOff(); });
}

static void AddLessForWeakDevices(Stage& stage, const Ref<LightingScene>& scene) {
  Try(stage, "Least detail", [=] { Shader::SetMaximumDetail(100); });
  Try(stage, "A second lamp, which a weak device leaves out", [=] {
    auto* lamp = SceneObject::Create("Second lamp")->AddComponent<engine::Light>();
    lamp->color = light::kMoon;
    lamp->Placement()->SetPosition({-3, 3, -4});
    QualitySettings::Current().pixelLightCount = 1;
  });
  Try(stage, "A strong device", [=] {
    Shader::SetMaximumDetail(400);
    QualitySettings::Current().pixelLightCount = 4;
  });
  for (int mode = 1; mode <= 7; ++mode)
    Try(stage, Concat("Debug view ", mode), [=] { ubershader::GlobalShaderDefines::SetDebugMode(mode); });
  Try(stage, "No debug view", [=] { ubershader::GlobalShaderDefines::SetDebugMode(0); });
}

static void AddStones(Stage& stage, const Ref<LightingScene>& scene) {
  auto draws = std::make_shared<std::size_t>();
  auto count = [=] {
    const std::size_t before = DrawStatistics::Current().draws;
    scene->camera->Render();
    return DrawStatistics::Current().draws - before;
  };
  Try(stage, "MeshCombine: one mesh for all stones of a colour", [=] {
    *draws = count();
    for (auto* stone : scene->stones->GetComponentsInChildren<MeshRenderer>()) {
      const Color color = stone->SharedMaterial()->Color();
      stone->SharedMaterial()->SetName(Concat("Stone ", Packed(color), " "));
    }
    MeshCombine::MeshCombiner(*scene->stones, 1);
    scene->stones->SetActive(false);
  });
  stage.Expect("21 draws less", [=] { return !scene->CanSee() || count() + 21 <= *draws; });
}

static void AddSkyAndDialog(Stage& stage, const Ref<LightingScene>& scene) {
  const Vec3 high{0, 40, 60};
  auto before = std::make_shared<Color>();
  Try(stage, "SkyGradientSetter: the sky of another evening", [=] {
    if (scene->CanSee()) *before = scene->Seen(high);
    scene->SetSky(PapersNamed("lagoon"));
  });
  stage.Expect(
      "the sky has another colour", [=] { return !scene->CanSee() || !AreAlike(scene->Seen(high), *before); }, 0.2f);
  Try(stage, "SkyGradientSetter: takes the colours of its own material", [=] {
    ValueSet& own = scene->skyColors->GetComponent<MeshRenderer>()->SharedMaterial()->values;
    own.Set(Property(SkyGradientSetter::SkyColorParam), PapersNamed("dusk")[1]);
    own.Set(Property(SkyGradientSetter::HorizonColorParam), PapersNamed("dusk")[4]);
    own.Set(Property(SkyGradientSetter::GroundColorParam), PapersNamed("dusk")[0]);
    scene->skyColors->getGradientFromThis = true;
  });
  stage.Expect("all shaders get them", [=] {
    return Shader::Globals().Get<Color>(Property(SkyGradientSetter::SkyColorParam)) == PapersNamed("dusk")[1];
  });

  Try(stage, "DialogLighting: a rim of light from behind", [=] {
    SceneObject* dialog = SceneObject::Create("Dialog");
    dialog->Transform()->SetRotation(Quat::Euler({20, 160, 0}));
    auto* light = dialog->AddComponent<DialogLighting>();
    light->ambientSkyColor = light->ambientHorizonColor = light->ambientGroundColor = {0.25f, 0.25f, 0.45f, 1};
    light->rimIntensity = 1.5f;
    light->UpdateLights();
    scene->sun->SetEnabled(false);
  });
  Try(stage, "All off", [=] {
    Destroy(FindComponents<DialogLighting>().front()->Owner());
    scene->sun->SetEnabled(true);
    scene->presets->SetAmbient();
  });
}

// Light that is written into the vertices of a ball, and pictures of a second camera.
static void AddStoredLight(Stage& stage, const Ref<LightingScene>& scene) {
  auto sides = [=] {
    const Vec3 middle = scene->bakedBall->Placement()->Position(), aside{0.5f, 0, -0.6f};
    return std::pair(scene->Seen(middle + aside * Vec3{-1, 0, 1}), scene->Seen(middle + aside));
  };
  auto isPainted = [=] {
    const auto [left, right] = sides();
    return left.r > right.r + 0.1f && right.b > left.b + 0.1f;
  };
  auto* manager = FindComponents<LightProbeToVertColourManager>().front();
  Try(stage, "LightProbesToVertColour: the ball without its stored light", [=] { manager->LinkAll(); });
  stage.Expect("it has one colour", [=] { return !scene->CanSee() || !isPainted(); });
  Try(stage, "LightProbeToVertColourManager: stores the light of a red and a blue probe",
      [=] { manager->DoBakeSequence(/*enableAO=*/false); });
  stage.Expect("it is red on the left and blue on the right", [=] { return !scene->CanSee() || isPainted(); });

  Try(stage, "RenderToTexture: what a second camera sees", [=] { scene->filming->Owner()->SetActive(true); });
  stage.Wait(0.5f);
}

static void AddLantern(Stage& stage, const Ref<LightingScene>& scene) {
  Transform* lantern = scene->Put("Lantern", BallMesh(), {2.4f, 0.5f, 12}, {1, 1, 1}, light::kMoon)->Placement();
  auto where = [=] { return scene->camera->WorldToScreenPoint(lantern->Position()); };
  auto before = std::make_shared<Vec3>();
  Try(stage, "AttachToCamera: a lantern comes to the camera",
      [=] { lantern->Owner()->AddComponent<AttachToCamera>()->offset = {0, 1.8f, 6}; });
  stage.Wait(0.2f);
  const Quat ahead = scene->camera->Placement()->Rotation();
  Try(stage, "AttachToCamera: the camera turns, and it stays where it is seen", [=] {
    *before = where();
    scene->camera->Placement()->SetRotation(Quat::Euler({10, 25, 0}));
  });
  stage.Expect("it is at the same place of the picture", [=] { return (where() - *before).Length() < 1; });
  Try(stage, "All off", [=] {
    scene->camera->Placement()->SetRotation(ahead);
    Destroy(lantern->Owner());
  });
}

static const AddStage lighting("lighting", [](Stage& stage) {
  UseWidgets();
  ObjectTemplate::Provide(
      "stages/Caption",
      R"({"name": "Caption", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0], "sizeDelta": [0, 120]},
        "components": [{"type": "Surface", "fields": {"kind": "Dimmer"}}], "children": [
          {"use": "widgets/SmallText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-48, 0]}, "set": {"SwayText": {"alignment": "Center", "wraps": true}}}]})");
  stage.Show("stages/Caption");
  const Ref<LightingScene> scene = New<LightingScene>(*stage.Camera());
  scene->SwitchAllOff();
  scene->filming->Owner()->SetActive(false);
  AddTimesOfDay(stage, scene);
  AddSkyAndDialog(stage, scene);
  AddFogs(stage, scene);
  AddShadows(stage, scene);
  AddStoredLight(stage, scene);
  AddGrading(stage, scene);
  AddCurves(stage, scene);
  AddShafts(stage, scene);
  AddLantern(stage, scene);
  AddStones(stage, scene);
  AddLessForWeakDevices(stage, scene);
});

}  // namespace lumaro
