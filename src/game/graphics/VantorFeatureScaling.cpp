#include "game/graphics/VantorFeatureScaling.h"

#include "engine/app/QualitySettings.h"
#include "engine/app/Screen.h"
#include "game/app/device/DeviceScreenRefreshRate.h"
#include "model/config/gameplay.h"

namespace lumaro {

static constexpr const char* kChannel = "Scaling";
static constexpr int kSlowMenuFps = 45;  // menus this slow leave the display's own rate alone

VantorFeatureScaling::VantorFeatureScaling() : level(New<config::VantorScalingModuleTemplate>()) {
  level->GameTrackEq = level->GameHudEq = level->GameTrackVfx = level->GameTileVfx = level->GameLowPolyWaves = true;
  level->uiBlur = level->uiFeedbackAnimations = level->liquidGradient = true;
  level->VSync = config::Scaling_Vsync::EveryVBlank;
  level->Fps = 60;
  level->setAnroidNativeRefreshRate = false;
}

// The device's own setting, where it holds one of the level's values. "NoOverride" is none of them.
template <class E, class Own>
static E Chosen(const PlayerPrefKeyItem<Own>& own, E ofLevel) {
  const E value = static_cast<E>(own.Value());
  return EnumName(value).empty() ? ofLevel : value;
}

static bool Chosen(const PlayerPrefKeyItem<DeviceSettings::BoolOverrideType>& own, bool ofLevel) {
  using enum DeviceSettings::BoolOverrideType;
  return own.Value() == True || (own.Value() != False && ofLevel);
}

static config::Scaling_WhizzbangLevel Whizzbangs(
    const DeviceSettings& settings, const config::VantorScalingModuleTemplate& level) {
  return Chosen(settings.ScalingOverride_WhizzbangLevel, level.WhizzBangs);
}

bool VantorFeatureScaling::WhizzbangsEnabled() const {
  return Whizzbangs(*deviceSettings, *level) != config::Scaling_WhizzbangLevel::Off;
}
bool VantorFeatureScaling::WhizzbangsAreSimple() const {
  return Whizzbangs(*deviceSettings, *level) == config::Scaling_WhizzbangLevel::Low;
}
int VantorFeatureScaling::MaxWhizzBangsPerFrame() const {
  return level->MaxWhizzBangsPerFrame > 0 ? level->MaxWhizzBangsPerFrame : 50;
}

bool VantorFeatureScaling::GameTileVFXActive() const {
  return Chosen(deviceSettings->ScalingOverride_GameTileVFX, level->GameTileVfx);
}
bool VantorFeatureScaling::GameTrackVFXActive() const {
  return Chosen(deviceSettings->ScalingOverride_GameTrackVFX, level->GameTrackVfx);
}
bool VantorFeatureScaling::GameTrackEqualizersActive() const {
  return Chosen(deviceSettings->ScalingOverride_GameTrackEQ, level->GameTrackEq);
}
float VantorFeatureScaling::EqualiserSimplification() const { return level->EqualiserSimplification; }
bool VantorFeatureScaling::GameHUDEqualizersActive() const {
  return Chosen(deviceSettings->ScalingOverride_GameHUDEQ, level->GameHudEq);
}
bool VantorFeatureScaling::GameLowPolyWavesEnabled() const {
  return Chosen(deviceSettings->ScalingOverride_GameLowPolyWaves, level->GameLowPolyWaves);
}

bool VantorFeatureScaling::LiquidGradientEnabled() const { return level->liquidGradient; }
bool VantorFeatureScaling::UIFeedbackAnimationsEnabled() const { return level->uiFeedbackAnimations; }
bool VantorFeatureScaling::CanUiBlur() const { return level->uiBlur; }
bool VantorFeatureScaling::EnableFontFallbacks() const { return level->FallbackFonts; }

bool VantorFeatureScaling::UseBasicSwitchHoldVisuals() const {
  return deviceSettings->DebugSettings_OverrideShowSwitchHoldBasicVisuals.Value() || !level->switchHoldScaling ||
         level->switchHoldScaling->basicSwitchHolds;
}

float VantorFeatureScaling::MinimumFrameTime() const {
  const bool own = deviceSettings->ScalingOverride_OverrideMinFrameTime.Value();
  return own ? deviceSettings->ScalingOverride_OverrideMinFrameTimeValue.Value() : level->MinimumFrameTime;
}

void VantorFeatureScaling::Apply() const {
  SetMenuFrameRates();
  ApplyDpi();
  QualitySettings& quality = QualitySettings::Current();
  quality.masterTextureLimit =
      static_cast<int>(Chosen(deviceSettings->ScalingOverride_TextureQuality, level->TextureQuality));
  quality.anisotropicFiltering = static_cast<AnisotropicFiltering>(
      Chosen(deviceSettings->ScalingOverride_AnisotropicFiltering, level->AnisotropicTextures));
  quality.antiAliasing = static_cast<int>(Chosen(deviceSettings->ScalingOverride_AntiAliasing, level->AntiAliasing));
}

void VantorFeatureScaling::ResetToDefaults() {
  deviceSettings->ScalingOverride_WhizzbangLevel.Reset();
  for (auto* own : {&deviceSettings->ScalingOverride_GameTrackEQ, &deviceSettings->ScalingOverride_GameHUDEQ,
                    &deviceSettings->ScalingOverride_GameTrackVFX, &deviceSettings->ScalingOverride_GameTileVFX,
                    &deviceSettings->ScalingOverride_GameLowPolyWaves})
    own->Reset();
  Apply();
}

void VantorFeatureScaling::SetRhythmGameFrameRates() const {
  const bool own = deviceSettings->ScalingOverride_OverrideTargetFrameRate.Value();
  QualitySettings::Current().vSyncCount = static_cast<int>(Chosen(deviceSettings->ScalingOverride_VSync, level->VSync));
  const int fps = own ? deviceSettings->ScalingOverride_OverrideTargeFrameRateValue.Value() : level->Fps;
  DeviceScreenRefreshRate::SetTargetRefreshRate(fps, level->setAnroidNativeRefreshRate);
}

void VantorFeatureScaling::SetMenuFrameRates() const {
  if (level->MenuFps <= 0) return SetRhythmGameFrameRates();
  QualitySettings::Current().vSyncCount = static_cast<int>(level->MenuVSync);
  const bool asksDisplay = level->setAnroidNativeRefreshRate && level->MenuFps > kSlowMenuFps;
  DeviceScreenRefreshRate::SetTargetRefreshRate(level->MenuFps, asksDisplay);
}

std::vector<float> VantorFeatureScaling::DpiOptions(float screenDpi, float targetDpi) {
  const float lowest = 0.4f * screenDpi, step = 0.2f * screenDpi, close = 0.05f * screenDpi;
  auto upwards = [&](float dpi) { return screenDpi - dpi <= close ? screenDpi : dpi; };
  auto downwards = [&](float dpi) { return dpi - lowest <= close ? lowest : dpi; };
  std::vector<float> options{targetDpi > 0 ? upwards(std::max(targetDpi, lowest)) : screenDpi};
  while (options.back() < screenDpi) options.push_back(upwards(options.back() + step));
  while (options.front() > lowest) options.insert(options.begin(), downwards(options.front() - step));
  return options;
}

// A coarser picture than the screen could show is drawn faster. Without a known density it stays as it is.
void VantorFeatureScaling::ApplyDpi() const {
  const Screen::Device& screen = Screen::Whole();
  if (screen.dpi <= 0) return;
  const bool own = deviceSettings->ScalingOverride_OverrideTargetDPI.Value();
  const float asked = own ? deviceSettings->ScalingOverride_OverrideTargetDPIValue.Value() : level->TargetDPI,
              wanted = asked > 0 ? asked : screen.dpi;
  const float dpi = std::ranges::min(
      DpiOptions(screen.dpi, level->TargetDPI), {}, [=](float option) { return std::abs(option - wanted); });
  const float ratio = dpi / screen.dpi;
  const int width = static_cast<int>(static_cast<float>(screen.width) * ratio),
            height = static_cast<int>(static_cast<float>(screen.height) * ratio);
  if (width == Screen::Width() && height == Screen::Height()) return;
  Logger::LogCh(kChannel, Concat("SetResolution: ", width, "x", height, " of ", screen.width, "x", screen.height));
  Screen::SetResolution(width, height, Screen::IsFullScreen());
}

}  // namespace lumaro
