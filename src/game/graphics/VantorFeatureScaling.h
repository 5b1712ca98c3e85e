#pragma once
#include "data/Ptr.h"
#include "game/config/DeviceSettings.h"
#include "model/config.fwd.h"

namespace lumaro {

// What of the game's show this device can afford. Its quality level says it, and the device's own settings have the
// last word.
class VantorFeatureScaling final : public Object {
 public:
  VantorFeatureScaling();  // everything is on until a quality level says otherwise

  void VantorScalingModuleSet(Ptr<config::VantorScalingModuleTemplate> features) { level = std::move(features); }
  void Apply() const;      // resolution, textures, smoothing and frame rate
  void ResetToDefaults();  // of the settings that switch a song's effects
  void SetMenuFrameRates() const;
  void SetRhythmGameFrameRates() const;

  bool WhizzbangsEnabled() const;  // the big effects on a song's big moments
  bool WhizzbangsAreSimple() const;
  int MaxWhizzBangsPerFrame() const;
  bool GameTileVFXActive() const;  // particles on notes
  bool GameTrackVFXActive() const;
  bool GameTrackEqualizersActive() const;
  bool GameHUDEqualizersActive() const;
  float EqualiserSimplification() const;  // the share of their bars that those of the menus draw; 0: all
  bool GameLowPolyWavesEnabled() const;
  bool LiquidGradientEnabled() const;
  bool UseBasicSwitchHoldVisuals() const;  // ribbons that do not follow the finger
  bool UIFeedbackAnimationsEnabled() const;
  bool CanUiBlur() const;
  bool EnableFontFallbacks() const;
  float MinimumFrameTime() const;  // seconds between two ticks of a song

  // The resolutions to choose from, in dots per inch: from 40 % of the screen's own up to it, one of them what the
  // level asks for.
  static std::vector<float> DpiOptions(float screenDpi, float targetDpi);

 private:
  void ApplyDpi() const;

  Inject<DeviceSettings> deviceSettings;
  Ptr<config::VantorScalingModuleTemplate> level;
};

}  // namespace lumaro
