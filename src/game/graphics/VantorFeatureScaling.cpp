#include "game/graphics/VantorFeatureScaling.h"

#include "data/ProtoInput.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/Screen.h"
#include "game/app/device/DeviceScreenRefreshRate.h"
#include "game/config/DeveloperSettings.h"
#include "model/config/graphics.h"

namespace lumaro {

static constexpr const char* kChannel = "Scaling";
static constexpr int kSlowMenuFps = 45;  // below this rate the menus do not change the display's refresh rate

using BoolOverride = PlayerPrefKeyItem<DeveloperSettings::BoolOverrideType>;

// The stored override has the same numbers as the feature's enumeration, except for "NoOverride".
template <class Stored, class Value> static void ReadOverride(const PlayerPrefKeyItem<Stored>& stored, Value& feature) {
  const auto value = static_cast<Value>(stored.Value());
  if (!EnumName(value).empty()) feature = value;
}

static void ReadOverride(const BoolOverride& stored, bool& feature) {
  if (stored.Value() == DeveloperSettings::BoolOverrideType::True) feature = true;
  if (stored.Value() == DeveloperSettings::BoolOverrideType::False) feature = false;
}

template <class Stored, class Value> static void StoreOverride(
    PlayerPrefKeyItem<Stored>& stored, Value value, Value ofLevel) {
  stored.SetValue(value == ofLevel || EnumName(value).empty() ? Stored::NoOverride : static_cast<Stored>(value));
}

static void StoreOverride(BoolOverride& stored, bool value, bool ofLevel) {
  using enum DeveloperSettings::BoolOverrideType;
  const auto wanted = value ? True : False;
  stored.SetValue(value == ofLevel ? NoOverride : wanted);
}

VantorFeatureScaling::VantorFeatureScaling() : unconfigured(CreateDefaultVantorScalingModule()) {
  unconfigured->VSync = config::Scaling_Vsync::NoVSync;
  unconfigured->setAnroidNativeRefreshRate = false;
  unconfigured->EqualiserSimplification = 1;
}

VantorFeatureScaling::VantorFeatureScaling(const Ptr<Features>& inForce)
    : defaultVantorScaling(inForce), activeVantorScaling(DeepCopy(inForce)) {}

Ptr<VantorFeatureScaling::Features> VantorFeatureScaling::CreateDefaultVantorScalingModule() {
  Ptr<Features> features = New<Features>();
  features->VSync = config::Scaling_Vsync::EveryVBlank;
  features->GameTrackEq = true;
  features->GameHudEq = true;
  features->GameTrackVfx = true;
  features->GameTileVfx = true;
  features->GameLowPolyWaves = true;
  features->Fps = 60;
  features->MaxWhizzBangsPerFrame = -1;
  features->TargetDPI = -1;
  return features;
}

// ---- Applying

void VantorFeatureScaling::Apply() {
  if (!defaultVantorScaling) {
    Logger::LogCh(kChannel, "VantorFeatureScaling.Apply but no config set - using DEFAULT");
    defaultVantorScaling = CreateDefaultVantorScalingModule();
  }
  activeVantorScaling = DeepCopy(defaultVantorScaling);
  LayOverridesOver(*activeVantorScaling);
  SetMenuFrameRates();
  ChooseResolution();
  ApplyPictureQuality();
  Logger::LogCh(kChannel, "VantorFeatureScaling.Apply:", GetDebugInfo());
}

void VantorFeatureScaling::LayOverridesOver(Features& features) const {
  const DeveloperSettings& device = *developerSettings;
  ReadOverride(device.ScalingOverride_TextureQuality, features.TextureQuality);
  ReadOverride(device.ScalingOverride_AnisotropicFiltering, features.AnisotropicTextures);
  ReadOverride(device.ScalingOverride_AntiAliasing, features.AntiAliasing);
  ReadOverride(device.ScalingOverride_VSync, features.VSync);
  ReadOverride(device.ScalingOverride_WhizzbangLevel, features.WhizzBangs);
  ReadOverride(device.ScalingOverride_GameTrackEQ, features.GameTrackEq);
  ReadOverride(device.ScalingOverride_GameHUDEQ, features.GameHudEq);
  ReadOverride(device.ScalingOverride_GameTrackVFX, features.GameTrackVfx);
  ReadOverride(device.ScalingOverride_GameTileVFX, features.GameTileVfx);
  ReadOverride(device.ScalingOverride_GameLowPolyWaves, features.GameLowPolyWaves);
  if (device.ScalingOverride_OverrideTargetFrameRate.Value())
    features.Fps = device.ScalingOverride_OverrideTargeFrameRateValue.Value();
  if (device.ScalingOverride_OverrideMinFrameTime.Value())
    features.MinimumFrameTime = device.ScalingOverride_OverrideMinFrameTimeValue.Value();
}

void VantorFeatureScaling::ApplyPictureQuality() const {
  QualitySettings& quality = QualitySettings::Current();
  quality.masterTextureLimit = static_cast<int>(TextureQuality());
  const bool isKnown = !EnumName(AnisotropicTextures()).empty();
  quality.anisotropicFiltering =
      isKnown ? static_cast<AnisotropicFiltering>(AnisotropicTextures()) : AnisotropicFiltering::Disable;
  quality.antiAliasing = static_cast<int>(AntiAliasing());
}

void VantorFeatureScaling::ResetToDefaults() {
  developerSettings->ScalingOverride_WhizzbangLevel.Reset();
  for (auto* stored :
       {&developerSettings->ScalingOverride_GameTrackEQ, &developerSettings->ScalingOverride_GameHUDEQ,
        &developerSettings->ScalingOverride_GameTrackVFX, &developerSettings->ScalingOverride_GameTileVFX,
        &developerSettings->ScalingOverride_GameLowPolyWaves})
    stored->Reset();
  Apply();
}

void VantorFeatureScaling::SetRhythmGameFrameRates() const {
  QualitySettings::Current().vSyncCount = static_cast<int>(VSync());
  DeviceScreenRefreshRate::SetTargetRefreshRate(ScalingFPS(), GetTemplate().setAnroidNativeRefreshRate);
}

void VantorFeatureScaling::SetMenuFrameRates() const {
  const Features& features = GetTemplate();
  if (features.MenuFps <= 0) return SetRhythmGameFrameRates();
  QualitySettings::Current().vSyncCount = static_cast<int>(features.MenuVSync);
  const bool asksDisplay = features.setAnroidNativeRefreshRate && features.MenuFps > kSlowMenuFps;
  DeviceScreenRefreshRate::SetTargetRefreshRate(features.MenuFps, asksDisplay);
}

// ---- The current features

const VantorFeatureScaling::Features& VantorFeatureScaling::GetTemplate() const {
  if (activeVantorScaling) return *activeVantorScaling;
  return defaultVantorScaling ? *defaultVantorScaling : *unconfigured;
}

config::Scaling_WhizzbangLevel VantorFeatureScaling::WhizzbangLevel() const { return GetTemplate().WhizzBangs; }
bool VantorFeatureScaling::GameTileVFXActive() const { return GetTemplate().GameTileVfx; }
bool VantorFeatureScaling::GameTrackVFXActive() const { return GetTemplate().GameTrackVfx; }
bool VantorFeatureScaling::GameTrackEqualizersActive() const { return GetTemplate().GameTrackEq; }
bool VantorFeatureScaling::GameHUDEqualizersActive() const { return GetTemplate().GameHudEq; }
float VantorFeatureScaling::EqualiserSimplification() const { return GetTemplate().EqualiserSimplification; }
bool VantorFeatureScaling::GameLowPolyWavesEnabled() const { return GetTemplate().GameLowPolyWaves; }
bool VantorFeatureScaling::LiquidGradientEnabled() const { return GetTemplate().liquidGradient; }
bool VantorFeatureScaling::UIFeedbackAnimationsEnabled() const { return GetTemplate().uiFeedbackAnimations; }
bool VantorFeatureScaling::CanUiBlur() const { return GetTemplate().uiBlur; }
float VantorFeatureScaling::MinimumFrameTime() const { return GetTemplate().MinimumFrameTime; }
int VantorFeatureScaling::ScalingFPS() const { return GetTemplate().Fps; }
config::Scaling_TextureQuality VantorFeatureScaling::TextureQuality() const { return GetTemplate().TextureQuality; }
config::Scaling_AnisotropicTextures VantorFeatureScaling::AnisotropicTextures() const {
  return GetTemplate().AnisotropicTextures;
}
config::Scaling_AntiAliasing VantorFeatureScaling::AntiAliasing() const { return GetTemplate().AntiAliasing; }
config::Scaling_Vsync VantorFeatureScaling::VSync() const { return GetTemplate().VSync; }

bool VantorFeatureScaling::WhizzbangsEnabled() const { return WhizzbangLevel() != config::Scaling_WhizzbangLevel::Off; }
bool VantorFeatureScaling::WhizzbangsAreSimple() const {
  return WhizzbangLevel() == config::Scaling_WhizzbangLevel::Low;
}
bool VantorFeatureScaling::EnableFontFallbacks() const {
  return activeVantorScaling && activeVantorScaling->FallbackFonts;
}

int VantorFeatureScaling::MaxWhizzBangsPerFrame() const {
  return GetTemplate().MaxWhizzBangsPerFrame > 0 ? GetTemplate().MaxWhizzBangsPerFrame : 50;
}

float VantorFeatureScaling::TextureQualityScale() const {
  return EnumName(TextureQuality()).empty() ? 1 : std::ldexp(1.0f, -static_cast<int>(TextureQuality()));
}

bool VantorFeatureScaling::UseBasicSwitchHoldVisuals() const {
  if (developerSettings->DebugSettings_OverrideShowSwitchHoldBasicVisuals.Value()) return true;
  return !activeVantorScaling || !activeVantorScaling->switchHoldScaling ||
         activeVantorScaling->switchHoldScaling->basicSwitchHolds;
}

// ---- Overrides

void VantorFeatureScaling::OverrideTextureQuality(config::Scaling_TextureQuality quality) {
  activeVantorScaling->TextureQuality = quality;
  ApplyPictureQuality();
  StoreOverride(developerSettings->ScalingOverride_TextureQuality, quality, defaultVantorScaling->TextureQuality);
}

void VantorFeatureScaling::OverrideAnisotropicTextures(config::Scaling_AnisotropicTextures filtering) {
  activeVantorScaling->AnisotropicTextures = filtering;
  ApplyPictureQuality();
  StoreOverride(
      developerSettings->ScalingOverride_AnisotropicFiltering, filtering, defaultVantorScaling->AnisotropicTextures);
}

void VantorFeatureScaling::OverrideAntiAliasing(config::Scaling_AntiAliasing samples) {
  activeVantorScaling->AntiAliasing = samples;
  ApplyPictureQuality();
  StoreOverride(developerSettings->ScalingOverride_AntiAliasing, samples, defaultVantorScaling->AntiAliasing);
}

void VantorFeatureScaling::OverrideVSync(config::Scaling_Vsync vSync) {
  activeVantorScaling->VSync = vSync;
  QualitySettings::Current().vSyncCount = static_cast<int>(vSync);
  StoreOverride(developerSettings->ScalingOverride_VSync, vSync, defaultVantorScaling->VSync);
}

void VantorFeatureScaling::OverrideWhizzbangLevel(config::Scaling_WhizzbangLevel level) {
  activeVantorScaling->WhizzBangs = level;
  StoreOverride(developerSettings->ScalingOverride_WhizzbangLevel, level, defaultVantorScaling->WhizzBangs);
}

void VantorFeatureScaling::OverrideTrackEqualizersActive(bool active) {
  activeVantorScaling->GameTrackEq = active;
  StoreOverride(developerSettings->ScalingOverride_GameTrackEQ, active, defaultVantorScaling->GameTrackEq);
}

void VantorFeatureScaling::OverrideGameHUDEqualizersActive(bool active) {
  activeVantorScaling->GameHudEq = active;
  StoreOverride(developerSettings->ScalingOverride_GameHUDEQ, active, defaultVantorScaling->GameHudEq);
}

void VantorFeatureScaling::OverrideGameTrackVFXActive(bool active) {
  activeVantorScaling->GameTrackVfx = active;
  StoreOverride(developerSettings->ScalingOverride_GameTrackVFX, active, defaultVantorScaling->GameTrackVfx);
}

void VantorFeatureScaling::OverrideGameTileVFXActive(bool active) {
  activeVantorScaling->GameTileVfx = active;
  StoreOverride(developerSettings->ScalingOverride_GameTileVFX, active, defaultVantorScaling->GameTileVfx);
}

void VantorFeatureScaling::OverrideGameLowPolyWavesEnabled(bool enabled) {
  activeVantorScaling->GameLowPolyWaves = enabled;
  StoreOverride(developerSettings->ScalingOverride_GameLowPolyWaves, enabled, defaultVantorScaling->GameLowPolyWaves);
}

void VantorFeatureScaling::OverrideFPS(int fps) {
  activeVantorScaling->Fps = fps;
  DeviceScreenRefreshRate::SetTargetRefreshRate(fps, activeVantorScaling->setAnroidNativeRefreshRate);
  developerSettings->ScalingOverride_OverrideTargeFrameRateValue.SetValue(fps);
  developerSettings->ScalingOverride_OverrideTargetFrameRate.SetValue(fps != defaultVantorScaling->Fps);
}

void VantorFeatureScaling::OverrideMinFrameTime(float seconds) {
  activeVantorScaling->MinimumFrameTime = seconds;
  developerSettings->ScalingOverride_OverrideMinFrameTimeValue.SetValue(seconds);
  developerSettings->ScalingOverride_OverrideMinFrameTime.SetValue(seconds != defaultVantorScaling->MinimumFrameTime);
}

void VantorFeatureScaling::OverrideDPIOption(std::optional<VantorDPIOption> option) {
  if (option) ApplyDPI(*option);
  const bool isOverridden = option && !option->Default;
  developerSettings->ScalingOverride_OverrideTargetDPI.SetValue(isOverridden);
  developerSettings->ScalingOverride_OverrideTargetDPIValue.SetValue(isOverridden ? option->DPI : -1);
}

// ---- Resolutions

// The options are a fifth of the screen's density apart. An option close to an end of the range is moved to that end.
std::vector<VantorDPIOption> VantorFeatureScaling::CreateDPIOptions(float screenDpi, float targetDpi) {
  if (screenDpi <= 0) return {};
  const float lowest = 0.4f * screenDpi;
  const float step = 0.2f * screenDpi;
  const float close = 0.05f * screenDpi;
  auto upwards = [&](float dpi) { return screenDpi - dpi <= close ? screenDpi : dpi; };
  auto downwards = [&](float dpi) { return dpi - lowest <= close ? lowest : dpi; };
  std::vector<VantorDPIOption> options{
      {.DPI = targetDpi > 0 ? upwards(std::max(targetDpi, lowest)) : screenDpi, .Default = true}};
  while (options.back().DPI < screenDpi) options.push_back({upwards(options.back().DPI + step)});
  while (options.front().DPI > lowest) options.insert(options.begin(), {downwards(options.front().DPI - step)});
  return options;
}

std::optional<VantorDPIOption> VantorFeatureScaling::DefaultDPIOption() const {
  const auto found = std::ranges::find_if(dpiOptions, &VantorDPIOption::Default);
  return found == dpiOptions.end() ? std::nullopt : std::optional(*found);
}

void VantorFeatureScaling::ChooseResolution() {
  dpiOptions = CreateDPIOptions(Screen::Whole().dpi, activeVantorScaling->TargetDPI);
  if (dpiOptions.empty()) return;
  if (!developerSettings->ScalingOverride_OverrideTargetDPI.Value()) return ApplyDPI(*DefaultDPIOption());
  const float stored = developerSettings->ScalingOverride_OverrideTargetDPIValue.Value();
  const float wanted = stored > 0 ? stored : Screen::Whole().dpi;
  ApplyDPI(
      std::ranges::min(dpiOptions, {}, [=](const VantorDPIOption& option) { return std::abs(option.DPI - wanted); }));
}

void VantorFeatureScaling::ApplyDPI(const VantorDPIOption& option) {
  const Screen::Device& screen = Screen::Whole();
  if (screen.dpi <= 0) return;
  const float ratio = std::clamp(option.DPI / screen.dpi, 0.0f, 1.0f);
  const int width = static_cast<int>(static_cast<float>(screen.width) * ratio);
  const int height = static_cast<int>(static_cast<float>(screen.height) * ratio);
  Logger::LogCh(kChannel, Concat("SetResolution: ", width, "x", height, ", Scale: ", std::round(ratio * 100) / 100,
                                 ", OriginalResoultion: ", screen.width, "x", screen.height));
  if (width != Screen::Width() || height != Screen::Height())
    Screen::SetResolution(width, height, Screen::IsFullScreen());
  activeDPIOption = option;
}

// ---- For the log

std::string VantorFeatureScaling::VantorScalingModuleTemplateToString(const Features* features) {
  if (!features) return "[VantorScalingModuleTemplate NULL]";
  auto flag = [](bool value) { return value ? "True" : "False"; };
  return Concat(
      "[VantorScalingModuleTemplate WhizzBangs:", EnumName(features->WhizzBangs),
      " GameTrackEq:", flag(features->GameTrackEq), " GameHudEq:", flag(features->GameHudEq),
      " GameTrackVfx:", flag(features->GameTrackVfx), " GameTileVfx:", flag(features->GameTileVfx),
      " Fps:", features->Fps, " MaxWhizzBangsPerFrame:", features->MaxWhizzBangsPerFrame,
      " GameLowPolyWaves:", flag(features->GameLowPolyWaves), " TargetDPI:", features->TargetDPI, "]");
}

std::string VantorFeatureScaling::GetDebugInfo() const {
  std::string options;
  for (const VantorDPIOption& option : dpiOptions) {
    if (!options.empty()) options += "|";
    options += option.Default ? Concat("<", option.DPI, ">") : Concat(option.DPI);
  }
  return Concat(
      "VantorFeatureScaling:\nDefault: ", VantorScalingModuleTemplateToString(defaultVantorScaling.get()),
      "\nActive: ", VantorScalingModuleTemplateToString(activeVantorScaling.get()), "\nDPIOptions: [", options, "]");
}

}  // namespace lumaro
