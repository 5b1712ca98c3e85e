#pragma once
#include "data/Ptr.h"
#include "game/config/DeviceSettings.h"
#include "model/config.fwd.h"

namespace lumaro {

// A resolution to draw at, in dots per inch.
struct VantorDPIOption {
  float DPI = 0;
  bool Default = false;  // the one that the quality level asks for
};

// Which of the game's effects this device can afford. The quality level gives the features, and the device's overrides
// are laid over them. Both come into force at the next Apply.
class VantorFeatureScaling final : public Object {
 public:
  using Features = config::VantorScalingModuleTemplate;

  VantorFeatureScaling();
  explicit VantorFeatureScaling(const Ptr<Features>& inForce);  // for a scene without quality levels
  static Ptr<Features> CreateDefaultVantorScalingModule();      // everything on, at 60 frames

  void VantorScalingModuleSet(Ptr<Features> features) { defaultVantorScaling = std::move(features); }
  void Apply();
  void ResetToDefaults();  // drops the overrides that switch a song's effects
  void SetMenuFrameRates() const;
  void SetRhythmGameFrameRates() const;

  // ---- What is in force
  const Features& GetTemplate() const;
  config::Scaling_WhizzbangLevel WhizzbangLevel() const;  // of the effects on a song's big moments
  bool WhizzbangsEnabled() const;
  bool WhizzbangsAreSimple() const;
  int MaxWhizzBangsPerFrame() const;
  bool GameTileVFXActive() const;  // particles on notes
  bool GameTrackVFXActive() const;
  bool GameTrackEqualizersActive() const;
  bool GameHUDEqualizersActive() const;
  bool AnyGameEqualizersActive() const { return GameHUDEqualizersActive() || GameTrackEqualizersActive(); }
  float EqualiserSimplification() const;  // the share of their bars that those of the menus draw; 0: all
  bool GameLowPolyWavesEnabled() const;
  bool LiquidGradientEnabled() const;
  bool UseBasicSwitchHoldVisuals()
      const;  // ribbons that do not follow the finger; true unless the level says otherwise
  bool UIFeedbackAnimationsEnabled() const;
  bool CanUiBlur() const;
  bool EnableFontFallbacks() const;
  float MinimumFrameTime() const;  // seconds between two ticks of a song
  int ScalingFPS() const;
  config::Scaling_TextureQuality TextureQuality() const;
  float TextureQualityScale() const;  // of a texture's width: 1, 1/2, 1/4 or 1/8
  config::Scaling_AnisotropicTextures AnisotropicTextures() const;
  config::Scaling_AntiAliasing AntiAliasing() const;
  config::Scaling_Vsync VSync() const;

  // ---- Overrides, after the first Apply. Each is in force at once and is kept on the device, unless it is the level's
  // own value or out of range.
  void OverrideTextureQuality(config::Scaling_TextureQuality quality);
  void OverrideAnisotropicTextures(config::Scaling_AnisotropicTextures filtering);
  void OverrideAntiAliasing(config::Scaling_AntiAliasing samples);
  void OverrideVSync(config::Scaling_Vsync vSync);
  void OverrideWhizzbangLevel(config::Scaling_WhizzbangLevel level);
  void OverrideTrackEqualizersActive(bool active);
  void OverrideGameHUDEqualizersActive(bool active);
  void OverrideGameTrackVFXActive(bool active);
  void OverrideGameTileVFXActive(bool active);
  void OverrideGameLowPolyWavesEnabled(bool enabled);
  void OverrideFPS(int fps);
  void OverrideMinFrameTime(float seconds);
  void OverrideDPIOption(std::optional<VantorDPIOption> option);  // none: only forgets the stored one

  // ---- Resolutions: from 40 % of the screen's own up to it. There are none while its density is unknown.
  static std::vector<VantorDPIOption> CreateDPIOptions(float screenDpi, float targetDpi);
  const std::vector<VantorDPIOption>& DpiOptions() const { return dpiOptions; }
  std::optional<VantorDPIOption> DefaultDPIOption() const;
  std::optional<VantorDPIOption> ActiveDPIOption() const { return activeDPIOption; }
  void ApplyDPI(const VantorDPIOption& option);

  std::string GetDebugInfo() const;
  static std::string VantorScalingModuleTemplateToString(const Features* features);

 private:
  void LayOverridesOver(Features& features) const;
  void ChooseResolution();
  void ApplyPictureQuality() const;

  Inject<DeviceSettings> deviceSettings;
  Ptr<Features> unconfigured;          // answers until there is another
  Ptr<Features> defaultVantorScaling;  // the level's
  Ptr<Features> activeVantorScaling;   // a copy of it with the overrides
  std::vector<VantorDPIOption> dpiOptions;
  std::optional<VantorDPIOption> activeDPIOption;
};

}  // namespace lumaro
