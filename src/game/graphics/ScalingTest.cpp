#include "game/app/performance/PerfGameData.h"
#include "game/graphics/Scaling.h"

#include <gtest/gtest.h>

#include "core/storage/PrefsStorage.h"
#include "data/DrovikJson.h"
#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "engine/scene/SceneObject.h"
#include "game/config/DeviceSettings.h"
#include "game/graphics/LodSwitcher.h"
#include "game/graphics/QualityLevelChoice.h"
#include "game/graphics/QualityModules.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/graphics.h"
#include "model/scaling.h"

namespace lumaro {

static const char* kLevels = R"({
  "levels": [
    {"id": "Default", "module": [{"_type": "com.kestrun.config.VantorScalingModuleTemplate", "GameTrackEq": true, "MaxWhizzBangsPerFrame": 3, "AntiAliasing": 4, "Fps": 60}]},
    {"id": "low", "module": [{"_type": "com.kestrun.config.VantorScalingModuleTemplate", "WhizzBangs": 1, "TextureQuality": 1, "MenuFps": 30, "Fps": 45, "TargetDPI": 300}]},
    {"id": "tiny"}],
  "groups": [
    {"id": "huge", "priority": 10, "level_id": "Default", "requirements": [{"_type": "com.kestrun.scaling.ResolutionRequirement", "minimumWidth": 1440, "minimumHeight": 3000}]},
    {"id": "lost", "priority": -5, "level_id": "no such level"},
    {"id": "usual", "priority": 20, "level_id": "low", "requirements": [{"_type": "com.kestrun.scaling.ResolutionRequirement", "minimumWidth": 1920, "minimumHeight": 1080}]}],
  "devices": [
    {"id": 1, "idLabel": "Nova*", "platform": 1, "level_id": "Default"},
    {"id": 2, "idLabel": "Nova*", "platform": 0, "level_id": "tiny"}],
  "graphicsChipsets": [{"id": 3, "idLabel": "*Lite", "level_id": "tiny"}]
})";

class ScalingTest : public testing::Test {
 protected:
  ScalingTest() {
    Screen::Tell({1080, 2340, 420, 60, {}});
    levels->Set(*DrovikJson::Deserialize<scaling::ScalingConfig>(kLevels, root));
    game->Set(*New<config::GameConfig>(root));
    container.Bind<DeviceSettings>().FromInstance(settings).And<DeveloperSettings>();
    container.Bind<ScalingConfigHandle>().FromInstance(levels);
    container.Bind<GameConfigHandle>().FromInstance(game);
    container.Bind<VantorFeatureScaling>();
    container.Bind<PerfGameData>();
    container.Bind<Scaling>();
  }
  ~ScalingTest() override { container.Destroy(); }
  std::string LevelFor(const char* model, const char* chip = "") {
    const scaling::ScalingLevel* level = CalculateQualityLevel(levels->Data(), {model, chip});
    return level ? level->id : "none";
  }

  DrovikRoot root, bakedRoot;
  Ref<ScalingConfigHandle> levels = New<ScalingConfigHandle>(root, bakedRoot);
  Ref<GameConfigHandle> game = New<GameConfigHandle>(root, bakedRoot);
  Ref<DeviceSettings> settings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  DiContainer container;
};

TEST_F(ScalingTest, ADeviceGetsItsLevelByModelThenByChipThenByWhatItCan) {
  container.Initialize();
  EXPECT_EQ(LevelFor("NovaPro"), "tiny") << "the row for another platform does not count";
  EXPECT_EQ(CalculateQualityLevel(levels->Data(), {"NovaPro", "", scaling::Platform::iOS})->id, "Default");
  EXPECT_EQ(LevelFor("Other", "Gpu500Lite"), "tiny");
  EXPECT_EQ(LevelFor("Other", "LiteGpu"), "low");
  Screen::Tell({3200, 1440, 500, 60, {}});
  EXPECT_EQ(LevelFor("Other"), "Default") << "the smaller priority decides, and either side may be the longer";
  Screen::Tell({720, 1600, 300, 60, {}});
  EXPECT_EQ(LevelFor("Other"), "Default") << "no group takes it";
}

TEST_F(ScalingTest, TheLevelRulesUntilTheDeviceHasItsOwnSettings) {
  container.Initialize();
  auto* scaling = container.Resolve<Scaling>();
  auto* features = container.Resolve<VantorFeatureScaling>();
  const QualitySettings& quality = QualitySettings::Current();
  EXPECT_EQ(scaling->ScalingLevelId(), "low");
  EXPECT_TRUE(features->WhizzbangsAreSimple());
  EXPECT_FALSE(features->GameTrackEqualizersActive());
  EXPECT_EQ(quality.masterTextureLimit, 1);
  EXPECT_EQ(Application::TargetFrameRate(), 30);
  features->SetRhythmGameFrameRates();
  EXPECT_EQ(Application::TargetFrameRate(), 45);
  EXPECT_EQ(Screen::Width(), 771);
  EXPECT_EQ(Screen::Height(), 1671);
  EXPECT_NEAR(Screen::Dpi(), 300, 0.5f) << "a finger's way in inches stays the same";

  settings->ScalingOverride_WhizzbangLevel.SetValue(DeviceSettings::WhizzbangLevelOverrideType::Off);
  settings->ScalingOverride_GameTrackEQ.SetValue(DeviceSettings::BoolOverrideType::True);
  settings->ScalingOverride_AntiAliasing.SetValue(static_cast<DeviceSettings::AntiAliasingOverrideType>(3));
  scaling->ApplyFromConfig();
  EXPECT_FALSE(features->WhizzbangsEnabled());
  EXPECT_TRUE(features->GameTrackEqualizersActive());
  EXPECT_EQ(quality.antiAliasing, 0) << "there is no such value";

  scaling->SetScalingLevel("Default");
  EXPECT_EQ(scaling->ScalingLevelId(), "Default");
  EXPECT_EQ(features->MaxWhizzBangsPerFrame(), 50) << "a weak device keeps its features while a box opens";
  features->Apply();
  EXPECT_EQ(features->MaxWhizzBangsPerFrame(), 3);
  scaling->SetScalingLevel("");
  EXPECT_EQ(scaling->ScalingLevelId(), "low") << "back to what was chosen";
}

TEST_F(ScalingTest, AnOverrideIsKeptUnlessItIsTheLevelsOwnValueOrNoValue) {
  container.Initialize();
  auto* features = container.Resolve<VantorFeatureScaling>();
  EXPECT_TRUE(features->UseBasicSwitchHoldVisuals()) << "the level does not say";
  features->OverrideTextureQuality(config::Scaling_TextureQuality::QuarterRes);
  features->OverrideAntiAliasing(static_cast<config::Scaling_AntiAliasing>(3));
  features->OverrideWhizzbangLevel(config::Scaling_WhizzbangLevel::Low);
  features->OverrideGameTileVFXActive(true);
  features->OverrideFPS(45);
  features->OverrideMinFrameTime(0.01f);
  features->OverrideDPIOption(features->DpiOptions().front());
  EXPECT_EQ(QualitySettings::Current().antiAliasing, 3);
  EXPECT_EQ(settings->ScalingOverride_WhizzbangLevel.Value(), DeviceSettings::WhizzbangLevelOverrideType::NoOverride);
  EXPECT_FALSE(settings->ScalingOverride_OverrideTargetFrameRate.Value());

  features->Apply();
  EXPECT_EQ(QualitySettings::Current().antiAliasing, 0);
  EXPECT_TRUE(features->GameTileVFXActive());
  EXPECT_EQ(features->MinimumFrameTime(), 0.01f);
  EXPECT_NEAR(container.Resolve<Scaling>()->ScreenScalingAmount(), 0.4f, 0.001f);

  features->OverrideDPIOption(features->DefaultDPIOption());
  features->ResetToDefaults();
  EXPECT_FALSE(features->GameTileVFXActive());
  EXPECT_EQ(features->TextureQualityScale(), 0.25f) << "the reset is of the effects only";
  EXPECT_EQ(features->ActiveDPIOption()->DPI, 300);
  EXPECT_TRUE(features->GetDebugInfo().ends_with("DPIOptions: [168|216|<300>|384|420]")) << features->GetDebugInfo();
}

TEST(QualityLevelChoice, ADeviceMeetsEachKindOfRequirement) {
  SystemInfo::Graphics chip;
  chip.deviceName = "Gpu 500 Lite";
  chip.deviceVendor = "Northwind";
  chip.api = GraphicsApi::OpenGLES3;
  chip.memorySize = 2048;
  chip.shaderLevel = 35;
  SystemInfo::Tell(chip);
  const struct {
    const char* requirement;
    bool isMet;
  } cases[] = {
      {R"(PlatformRequirement", "platform": 0)", true},
      {R"(PlatformRequirement", "platform": 1)", false},
      {R"(MemoryRequirement", "minimumSystemMemoryMb": 1, "minimumGpuMemoryMb": 2048)", true},
      {R"(MemoryRequirement", "minimumGpuMemoryMb": 2049)", false},
      {R"(MemoryRequirement", "minimumSystemMemoryMb": 100000000)", false},
      {R"(DeviceRequirement", "deviceType": 1)", true},
      {R"(DeviceRequirement", "deviceType": 2)", false},
      {R"(DeviceRequirement", "modelName": "no such model")", false},
      {R"(GpuRequirement", "gpuName": "gpu 500", "gpuVendor": "NORTH", "graphicsApi": 1, "minimumShaderLevel": 2)",
       true},
      {R"(GpuRequirement", "graphicsApi": 1, "minimumShaderLevel": 3)", true},
      {R"(GpuRequirement", "graphicsApi": 1, "minimumShaderLevel": 1)", false},
      {R"(GpuRequirement", "graphicsApi": 2)", false},
      {R"(GpuRequirement", "gpuName": "600", "graphicsApi": 1)", false}};
  for (const auto& c : cases) {
    const auto group = DrovikJson::Deserialize<scaling::ScalingGroup>(
        Concat(R"({"requirements": [{"_type": "com.kestrun.scaling.)", c.requirement, "}]}"));
    ASSERT_EQ(group->requirements.size(), 1u);
    EXPECT_EQ(IsMet(group->requirements[0]), c.isMet) << c.requirement;
  }
}

TEST(QualityModules, EachSetsItsPartOfTheEngine) {
  const auto apply = [](const std::string& module) {
    const auto level = DrovikJson::Deserialize<scaling::ScalingLevel>(
        Concat(R"({"module": [{"_type": "com.kestrun.scaling.)", module, "}]}"));
    for (const scaling::ScalingModule& each : level->module) ApplyQualityModule(each);
  };
  const QualitySettings& quality = QualitySettings::Current();
  for (const auto& [count, samples] : {std::pair(0, 0), {1, 2}, {2, 4}, {3, 8}}) {
    apply(Concat(R"(AntiAliasingScalingModule", "sampleCount": )", count));
    EXPECT_EQ(quality.antiAliasing, samples);
  }
  for (const auto& [weights, bones] : {std::pair(0, 1), {1, 2}, {2, 4}}) {
    apply(Concat(R"(GeometryScalingModule", "blendWeights": )", weights));
    EXPECT_EQ(quality.skinWeights, bones);
  }
  apply(R"(PbrShaderScalingModule", "Lod": 2, "MaxLights": 3)");
  EXPECT_EQ(Shader::MaximumDetail(), 300);
  EXPECT_EQ(quality.pixelLightCount, 3);
  Shader::SetKeyword("SHINE", /*on=*/true);
  apply(
      R"(ShaderScalingModule", "LOD": 200, "enabledKeywords": "GLOW,DUST", "disabledKeywords": "SHINE", "MaxLights": 1)");
  EXPECT_EQ(Shader::MaximumDetail(), 200);
  EXPECT_EQ(Shader::Keywords(), (std::vector<std::string>{"GLOW", "DUST"}));
  apply(R"(TextureScalingModule", "anisoFilteringEnabled": false, "largestMipToUse": 2)");
  EXPECT_EQ(quality.anisotropicFiltering, AnisotropicFiltering::Disable);
  EXPECT_EQ(quality.masterTextureLimit, 2);
}

TEST(QualityModules, AnotherGameAddsItsOwnKindOfRecordOnce) {
  using Record = config::VantorScalingModuleTemplate;
  struct Game final : Object {
    void Apply(const Record& module) { fps = module.Fps; }
    int fps = 0;
  };
  const auto game = New<Game>(), other = New<Game>();
  RegisterModule<Record>({game, &Game::Apply});
  EXPECT_THROW(RegisterModule<Record>({other, &Game::Apply}), InvalidOperationError);
  const auto module = New<Record>();
  module->Fps = 45;
  ApplyQualityModule(*module);
  EXPECT_EQ(game->fps, 45);
  EXPECT_THROW(RegisterRequirement<scaling::GpuRequirement>([](const scaling::GpuRequirement&) { return true; }),
               InvalidOperationError)
      << "the game has one itself";
}

TEST(QualityModules, NoLevelCapsTheFrameRateWhileTheCapIsDisabled) {
  const auto sixty = DrovikJson::Deserialize<scaling::RefreshRateScalingModule>(R"({"fps": 1})");
  RefreshRateModule::SetDisableCap(true);
  ApplyQualityModule(*sixty);
  EXPECT_EQ(Application::TargetFrameRate(), 999);
  RefreshRateModule::SetDisableCap(false);
  ApplyQualityModule(*sixty);
  EXPECT_EQ(Application::TargetFrameRate(), 60);
}

TEST_F(ScalingTest, SomePlayersTryTheFeaturesOfAnotherLevel) {
  game->Set(*DrovikJson::Deserialize<config::GameConfig>(
      R"({"Config": {"scalingLevelABTestingOverrides": [{"group_id": "usual", "level_id": "tiny"}, {"group_id": "usual", "level_id": "Default"}]}})",
      root));
  container.Initialize();
  EXPECT_EQ(container.Resolve<Scaling>()->ScalingLevelId(), "low");
  EXPECT_EQ(container.Resolve<VantorFeatureScaling>()->MaxWhizzBangsPerFrame(), 3) << "the first of them that has any";
}

TEST(VantorFeatureScaling, ThePictureIsNeverCoarserThanFortyPercent) {
  auto rounded = [](float screen, float target) {
    std::vector<int> whole;
    for (const VantorDPIOption& option : VantorFeatureScaling::CreateDPIOptions(screen, target))
      whole.push_back(static_cast<int>(std::lround(option.DPI)));
    return whole;
  };
  EXPECT_EQ(rounded(420, 300), (std::vector{168, 216, 300, 384, 420}));
  EXPECT_EQ(rounded(420, -1), (std::vector{168, 252, 336, 420}));
  EXPECT_EQ(rounded(420, 410), (std::vector{168, 252, 336, 420})) << "nearly all of it is all of it";
  EXPECT_EQ(rounded(480, 200), (std::vector{192, 200, 296, 392, 480}));
  EXPECT_EQ(rounded(420, 20).front(), 168);
}

TEST(QualityModules, TheResolutionFitsAllLimits) {
  auto pictureFor = [](float dpi, const char* module) {
    Screen::Tell({1440, 3200, dpi, 60, {}});
    ApplyQualityModule(*DrovikJson::Deserialize<scaling::ResolutionScalingModule>(module));
    return std::pair(Screen::Width(), Screen::Height());
  };
  EXPECT_EQ(pictureFor(560, "{}"), std::pair(1440, 3200));
  EXPECT_EQ(pictureFor(560, R"({"scale": 0.75})"), std::pair(1080, 2400));
  EXPECT_EQ(pictureFor(560, R"({"scale": 0.75, "maxWidth": 720})"), std::pair(720, 1600));
  EXPECT_EQ(pictureFor(560, R"({"scale": 0.75, "preferredDpi": 300})"), std::pair(771, 1714));
  EXPECT_EQ(pictureFor(560, R"({"scale": 0.75, "preferredDpi": 300, "maxHeight": 1500})"), std::pair(675, 1500));
  EXPECT_EQ(pictureFor(300, R"({"preferredDpi": 400})"), std::pair(1440, 3200));
}

TEST(LodSwitcher, WhatWasLeftOutComesBackWithMoreDetail) {
  SceneObject* flower = SceneObject::Create("Flower");
  flower->AddComponent<LodSwitcher>();
  EXPECT_FALSE(flower->ActiveSelf()) << "the least detail there is, at first";
  LodQualityModule::SetLOD(scaling::Lod::Two);
  EXPECT_TRUE(flower->ActiveSelf());
  LodQualityModule::SetLOD(scaling::Lod::One);
  EXPECT_FALSE(flower->ActiveSelf());
}

}  // namespace lumaro
