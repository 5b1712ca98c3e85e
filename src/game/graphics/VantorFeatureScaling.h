#pragma once
#include "data/Ptr.h"
#include "model/config/graphics.fwd.h"

namespace lumaro {

class DeveloperSettings;

// A resolution at which the game can draw, in dots per inch.
struct VantorDPIOption {
  float DPI = 0;
  bool Default = false;  // the resolution of the quality level
};

// The effects that the game uses on this device. The quality level sets them, and settings of the device can override
// them. Apply() activates both.
class VantorFeatureScaling final : public Object {
 public:
  using Features = config::VantorScalingModuleTemplate;

  VantorFeatureScaling();
  explicit VantorFeatureScaling(const Ptr<Features>& inForce);  // for a scene without quality levels
  static Ptr<Features> CreateDefaultVantorScalingModule();      // all effects, at 60 frames a second

  void VantorScalingModuleSet(Ptr<Features> features) { defaultVantorScaling = std::move(features); }
  void Apply();
  void ResetToDefaults();  // removes the overrides of a song's effects
  void SetMenuFrameRates() const;
  void SetRhythmGameFrameRates() const;

  // ---- The current features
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
  float EqualiserSimplification() const;  // the share of the bars that equalisers in the menus draw; 0: all
  bool GameLowPolyWavesEnabled() const;
  bool LiquidGradientEnabled() const;
  bool UseBasicSwitchHoldVisuals() const;  // true: ribbons do not follow the finger. This is the default.
  bool UIFeedbackAnimationsEnabled() const;
  bool CanUiBlur() const;
  bool EnableFontFallbacks() const;
  float MinimumFrameTime() const;  // seconds between two updates of a song
  int ScalingFPS() const;
  config::Scaling_TextureQuality TextureQuality() const;
  float TextureQualityScale() const;  // 1, 1/2, 1/4 or 1/8 of a texture's width
  config::Scaling_AnisotropicTextures AnisotropicTextures() const;
  config::Scaling_AntiAliasing AntiAliasing() const;
  config::Scaling_Vsync VSync() const;

  // ---- Overrides. Call Apply first. An override takes effect at once. The device stores it, unless it equals the
  // level's value or is out of range.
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
  void OverrideDPIOption(std::optional<VantorDPIOption> option);  // nullopt only deletes the stored override

  // ---- Resolutions from 40 % to 100 % of the screen's density. The list is empty while the density is unknown.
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

  Inject<DeveloperSettings> developerSettings;
  Ptr<Features> unconfigured;          // used while neither of the next two is set
  Ptr<Features> defaultVantorScaling;  // the features of the quality level
  Ptr<Features> activeVantorScaling;   // a copy of the level's features with the overrides
  std::vector<VantorDPIOption> dpiOptions;
  std::optional<VantorDPIOption> activeDPIOption;
};

}  // namespace lumaro
