#include "game/graphics/QualityModules.h"

#include "core/text/StringUtils.h"
#include "engine/Single.h"
#include "engine/app/Application.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "model/scaling.h"

namespace lumaro {

namespace {

struct SharedModuleState {
  scaling::Lod lod = scaling::Lod::One;
  Signal<scaling::Lod> lodChanged;
  bool isCapDisabled = false;
};

SharedModuleState& SharedState() { return engine::Single<SharedModuleState>(); }

}  // namespace

scaling::Lod LodQualityModule::LOD() { return SharedState().lod; }

void LodQualityModule::SetLOD(scaling::Lod lod) {
  SharedState().lod = lod;
  SharedState().lodChanged.Dispatch(lod);
}

void LodQualityModule::Subscribe(const Callback<scaling::Lod>& onLodChanged) {
  SharedState().lodChanged.Add(onLodChanged);
}
void LodQualityModule::Unsubscribe(const Callback<scaling::Lod>& onLodChanged) {
  SharedState().lodChanged.Remove(onLodChanged);
}

bool RefreshRateModule::DisableCap() { return SharedState().isCapDisabled; }

void RefreshRateModule::SetDisableCap(bool disabled) {
  constexpr int kUncapped = 999;
  SharedState().isCapDisabled = disabled;
  Application::SetTargetFrameRate(kUncapped);
}

static QualitySettings& Quality() { return QualitySettings::Current(); }

static void Set(const scaling::AntiAliasingScalingModule& module) {
  const auto count = static_cast<int>(module.sampleCount);  // 0 to 3 stand for Off, Two, Four and Eight
  Quality().antiAliasing = count >= 1 && count <= 3 ? 1 << count : 0;
}

static void Set(const scaling::GeometryScalingModule& module) {
  Quality().lodBias = module.lodBias;
  Quality().skinWeights =
      module.blendWeights == scaling::BlendWeightCount::One ? 1
      : module.blendWeights == scaling::BlendWeightCount::Two
          ? 2
          : 4;
}

static void Set(const scaling::LodScalingModule& module) { LodQualityModule::SetLOD(module.lodLevel); }
static void Set(const scaling::ParticleScalingModule& module) {
  Quality().particleRaycastBudget = module.particleRayCastBudget;
}

static void Set(const scaling::PbrShaderScalingModule& module) {
  if (module.Lod <= scaling::PbrLod::Ultra) Shader::SetMaximumDetail(100 * (static_cast<int>(module.Lod) + 1));
  Quality().pixelLightCount = module.MaxLights;
}

static void Set(const scaling::RefreshRateScalingModule& module) {
  if (RefreshRateModule::DisableCap()) return;
  Application::SetTargetFrameRate(
      module.fps == scaling::RefreshRate::Sixty ? 60
      : module.fps == scaling::RefreshRate::OneHunderedAndTwenty
          ? 120
          : 30);
  if (module.vSyncCount >= 0) Quality().vSyncCount = module.vSyncCount;
}

static void Set(const scaling::ResolutionScalingModule& module) {
  const Screen::Device& screen = Screen::Whole();
  const float resolutionScale = module.scale > 0 ? module.scale : 1;
  float dpiScale = 1;
  if (const auto wanted = static_cast<float>(module.preferredDpi); wanted > 0 && screen.dpi > wanted)
    dpiScale = std::max(wanted / screen.dpi, 0.333f);
  const float scale = dpiScale < 1 ? std::min(resolutionScale, dpiScale) : resolutionScale;
  int width = static_cast<int>(scale * static_cast<float>(screen.width)),
      height = static_cast<int>(scale * static_cast<float>(screen.height));
  auto limit = [](int& side, int& other, int most) {
    if (most <= 0 || side <= most) return;
    other = static_cast<int>(
        std::nearbyint(static_cast<float>(other) / static_cast<float>(side) * static_cast<float>(most)));
    side = most;
  };
  limit(width, height, module.maxWidth);
  limit(height, width, module.maxHeight);
  Logger::Info(Concat("SetResolution: ", width, "x", height, ", scale: ", scale, "(", resolutionScale, " vs ", dpiScale,
                      "), original: ", screen.width, "x", screen.height));
  Screen::SetResolution(width, height, Screen::IsFullScreen());
}

static void SetKeywords(std::string_view listed, bool on) {
  for (const std::string& keyword : SplitByComma(listed))
    if (!keyword.empty()) Shader::SetKeyword(keyword, on);
}

static void Set(const scaling::ShaderScalingModule& module) {
  Shader::SetMaximumDetail(module.LOD);
  SetKeywords(module.enabledKeywords, true);
  SetKeywords(module.disabledKeywords, false);
  Quality().pixelLightCount = module.MaxLights;
}

static void Set(const scaling::TextureScalingModule& module) {
  Quality().masterTextureLimit = module.largestMipToUse;
  Quality().anisotropicFiltering =
      module.anisoFilteringEnabled ? AnisotropicFiltering::Enable : AnisotropicFiltering::Disable;
}

namespace {
struct EngineModules final : RecordFunctions<void, scaling::ScalingModule> {
  template <class... Records> void AddAll() {
    (Add<Records>([](const Records& module) { Set(module); }), ...);
  }
  EngineModules() {
    AddAll<scaling::AntiAliasingScalingModule, scaling::GeometryScalingModule, scaling::LodScalingModule,
           scaling::ParticleScalingModule, scaling::PbrShaderScalingModule, scaling::RefreshRateScalingModule,
           scaling::ResolutionScalingModule, scaling::ShaderScalingModule, scaling::TextureScalingModule>();
  }
};
}  // namespace

RecordFunctions<void, scaling::ScalingModule>& QualityModuleFunctions() { return engine::Single<EngineModules>(); }

void ApplyQualityModule(const scaling::ScalingModule& module) {
  if (const auto* apply = QualityModuleFunctions().Find(module)) (*apply)(module);
}

}  // namespace lumaro
