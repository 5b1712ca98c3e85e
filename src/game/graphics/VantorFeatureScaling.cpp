#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

bool VantorFeatureScaling::WhizzbangsEnabled() const {
  return deviceSettings->ScalingOverride_WhizzbangLevel.Value() != DeviceSettings::WhizzbangLevelOverrideType::Off;
}

bool VantorFeatureScaling::WhizzbangsAreSimple() const {
  return deviceSettings->ScalingOverride_WhizzbangLevel.Value() == DeviceSettings::WhizzbangLevelOverrideType::Low;
}

static bool IsOn(PlayerPrefKeyItem<DeviceSettings::BoolOverrideType>& setting) { return setting.Value() != DeviceSettings::BoolOverrideType::False; }

bool VantorFeatureScaling::GameTileVFXActive() const { return IsOn(deviceSettings->ScalingOverride_GameTileVFX); }
bool VantorFeatureScaling::GameTrackVFXActive() const { return IsOn(deviceSettings->ScalingOverride_GameTrackVFX); }
bool VantorFeatureScaling::GameTrackEqualizersActive() const { return IsOn(deviceSettings->ScalingOverride_GameTrackEQ); }
bool VantorFeatureScaling::GameHUDEqualizersActive() const { return IsOn(deviceSettings->ScalingOverride_GameHUDEQ); }
bool VantorFeatureScaling::GameLowPolyWavesEnabled() const { return IsOn(deviceSettings->ScalingOverride_GameLowPolyWaves); }

}  // namespace lumaro
