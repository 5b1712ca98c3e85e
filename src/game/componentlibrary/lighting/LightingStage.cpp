#include "art/SongArt.h"
#include "engine/app/QualitySettings.h"
#include "engine/render/DrawStatistics.h"
#include "engine/stage/Stage.h"
#include "game/componentlibrary/lighting/LightingSceneForTests.h"
#include "game/componentlibrary/song/PostEffects.h"
#include "game/graphics/GlobalShaderDefines.h"

namespace lumaro {

static bool AreAlike(Color a, Color b) {
  return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) < 0.02f;
}

static void AddTimesOfDay(Stage& stage, const Ref<LightingScene>& scene) {
  using enum LightingPresetController::LightingPreset;
  for (auto preset : {MidDay, Afternoon, Dusk, Night})
    stage.Step(std::string(EnumName(preset)), [=] {
      scene->presets->lightingPreset = preset;
      scene->presets->SetPreset();
    });
  stage.Step("Afternoon again", [=] { scene->presets->LightingPresetAfternoon(); });
}

static void AddFogs(Stage& stage, const Ref<LightingScene>& scene) {
  using enum ubershader::FogSettings::FogType;
  for (auto type : {Linear, Exp, ExpHeight}) {
    stage.Step(Concat(EnumName(type), " fog"), [=] { scene->SetFog(type); });
    if (type == Linear)
      stage.Expect("the far pillar has the fog's colour", [=] {
        return !scene->CanSee() || AreAlike(scene->Seen(scene->FarPillar()), scene->kFogColor);
      });
  }
  stage.Step("no fog", [=] { scene->SwitchAllOff(); });
  stage.Expect("the far pillar has a colour of its own", [=] {
    return !scene->CanSee() || !AreAlike(scene->Seen(scene->FarPillar()), scene->kFogColor);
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
    stage.Step(Concat("coloured shadow, blur: ", EnumName(quality)), [=] {
      scene->uberShadows->shadowQuality = quality;
      scene->uberShadows->SetEnabled(true);
    });
    ExpectShadow(stage, scene, /*isThere=*/true);
  }
  stage.Step("the other family's shadow, hard", [=] {
    scene->SwitchAllOff();
    scene->UseFamily(/*uber=*/false);
    scene->plainShadows->SetQuality(shaders::ShadowProjector::ShadowQuality::Hard);
    scene->plainShadows->SetEnabled(true);
  });
  ExpectShadow(stage, scene, /*isThere=*/true);
  using enum shaders::ShadowProjector::ShadowQuality;
  for (auto quality : {Soft, SuperSoft}) {  // changes the quality while the component is enabled
    stage.Step(std::string(EnumName(quality)), [=] { scene->plainShadows->SetQuality(quality); });
    ExpectShadow(stage, scene, /*isThere=*/true);
  }
  stage.Step("no shadow", [=] { scene->plainShadows->SetEnabled(false); });
  ExpectShadow(stage, scene, /*isThere=*/false);
  stage.Step("and again", [=] { scene->plainShadows->SetEnabled(true); });
  ExpectShadow(stage, scene, /*isThere=*/true);
  stage.Step("all off", [=] { scene->SwitchAllOff(); });
}

static void AddGrading(Stage& stage, const Ref<LightingScene>& scene) {
  auto isGrey = [=] {
    const Color sky = scene->Seen({0, 12, 40}), ground = scene->Seen({0, 0, -3.5f});
    return !AreAlike(sky, ground) && std::abs(ground.r - ground.b) < 0.02f;
  };
  stage.Step("a table that takes the colours away", [=] {
    scene->uberGrading = SceneObject::Create("Grading")->AddComponent<ubershader::ShaderColorCorrection>();
    scene->uberGrading->lutTexture = scene->GreyStrip();
    scene->uberGrading->SetupKeywords();
  });
  stage.Expect("the ground is grey", [=] { return !scene->CanSee() || isGrey(); });
  stage.Step("off", [=] { scene->uberGrading->SetEnabled(false); });
  stage.Expect("the ground has its colour back", [=] { return !scene->CanSee() || !isGrey(); });
  stage.Step("on", [=] { scene->uberGrading->SetEnabled(true); });
  stage.Expect("the ground is grey again", [=] { return !scene->CanSee() || isGrey(); });

  stage.Step("a cube of colours that lightens, for the other family", [=] {
    scene->SwitchAllOff();
    scene->UseFamily(/*uber=*/false);
    scene->plainGrading = SceneObject::Create("Cube")->AddComponent<shaders::ShaderColorCorrection>();
    scene->plainGrading->lutTexture = scene->LightCube();
    scene->plainGrading->SetupKeywords();
  });
  stage.Expect(
      "nothing is dark", [=] { return !scene->CanSee() || scene->Brightness(scene->Seen({0, 0, -3.5f})) > 0.5f; });
  stage.Step("all off", [=] { scene->SwitchAllOff(); });
}

static void AddCurves(Stage& stage, const Ref<LightingScene>& scene) {
  const auto redOfGround = [=] { return scene->CanSee() ? scene->Seen({0, 0, -3.5f}).r : 0; };
  auto before = std::make_shared<float>();
  stage.Step("look at the ground", [=] { *before = redOfGround(); });
  stage.Step("a curve that takes the red away", [=] {
    ProvideSongArt();
    auto* effects = scene->camera->Owner()->AddComponent<PostEffects>();
    effects->UseShader(Shader::Find("Lumaro/Colour Correction"));
    effects->SetCurves({{{0, 0, 0, 0}, {1, 0, 0, 0}}}, {}, {});
  });
  stage.Expect("the ground has no red", [=] { return !scene->CanSee() || redOfGround() < *before / 4; }, 0.2f);
  stage.Step("off", [=] { Destroy(scene->camera->GetComponent<PostEffects>()); });
}

static void AddShafts(Stage& stage, const Ref<LightingScene>& scene) {
  const Vec3 besideLamp{0, 1.5f, 26};
  auto before = std::make_shared<float>();
  stage.Step("look beside the lamp", [=] {
    if (scene->CanSee()) *before = scene->Brightness(scene->Seen(besideLamp));
  });
  auto isLighter = [=] { return !scene->CanSee() || scene->Brightness(scene->Seen(besideLamp)) > *before + 0.02f; };
  stage.Step("shafts from what shines", [=] {
    scene->shafts->Owner()->SetActive(true);
    const Vec3 place = scene->camera->WorldToScreenPoint(scene->shafts->Placement()->Position());
    scene->shafts->imageEffect->values.Set(
        Property("_Center"),
        Vec4{place.x / static_cast<float>(Screen::Width()), place.y / static_cast<float>(Screen::Height()), 0, 0});
  });
  stage.Expect("light falls beside the lamp", isLighter, /*withinSeconds=*/0.2f);
  stage.Step("off", [=] { scene->SwitchAllOff(); });
  stage.Expect("no light beside it, and the lamp is there", [=] {
    return !scene->CanSee() || (!isLighter() && scene->Brightness(scene->Seen({0, 5, 25.8f})) > 0.8f);
  });
  stage.Step("shafts from whatever is bright", [=] { scene->rays->SetEnabled(true); });
  stage.Expect("light falls beside the lamp", isLighter, /*withinSeconds=*/0.2f);
  stage.Step("off", [=] { scene->SwitchAllOff(); });
}

static void AddLessForWeakDevices(Stage& stage, const Ref<LightingScene>& scene) {
  stage.Step("least detail", [=] { Shader::SetMaximumDetail(100); });
  stage.Step("a second lamp, which a weak device leaves out", [=] {
    auto* lamp = SceneObject::Create("Second lamp")->AddComponent<engine::Light>();
    lamp->color = light::kMoon;
    lamp->Placement()->SetPosition({-3, 3, -4});
    QualitySettings::Current().pixelLightCount = 1;
  });
  stage.Step("a strong device", [=] {
    Shader::SetMaximumDetail(400);
    QualitySettings::Current().pixelLightCount = 4;
  });
  for (int mode = 1; mode <= 7; ++mode)
    stage.Step(Concat("debug view ", mode), [=] { ubershader::GlobalShaderDefines::SetDebugMode(mode); });
  stage.Step("no debug view", [=] { ubershader::GlobalShaderDefines::SetDebugMode(0); });
}

static void AddStones(Stage& stage, const Ref<LightingScene>& scene) {
  auto draws = std::make_shared<std::size_t>();
  auto count = [=] {
    const std::size_t before = DrawStatistics::Current().draws;
    scene->camera->Render();
    return DrawStatistics::Current().draws - before;
  };
  stage.Step("one mesh for all stones of a colour", [=] {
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

static const AddStage lighting("lighting", [](Stage& stage) {
  const Ref<LightingScene> scene = New<LightingScene>(*stage.Camera());
  scene->SwitchAllOff();
  AddTimesOfDay(stage, scene);
  AddFogs(stage, scene);
  AddShadows(stage, scene);
  AddGrading(stage, scene);
  AddCurves(stage, scene);
  AddShafts(stage, scene);
  AddStones(stage, scene);
  AddLessForWeakDevices(stage, scene);
});

}  // namespace lumaro
