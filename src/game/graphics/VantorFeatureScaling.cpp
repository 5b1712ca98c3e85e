#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

bool VantorFeatureScaling::WhizzbangsEnabled() const {
  return deviceSettings->ScalingOverride_WhizzbangLevel.Value() != DeviceSettings::WhizzbangLevelOverrideType::Off;
}

bool VantorFeatureScaling::GameTileVFXActive() const { return deviceSettings->ScalingOverride_GameTileVFX.Value() != DeviceSettings::BoolOverrideType::False; }

}  // namespace lumaro
