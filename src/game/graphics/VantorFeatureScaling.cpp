#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

bool VantorFeatureScaling::WhizzbangsEnabled() const {
  return deviceSettings->ScalingOverride_WhizzbangLevel.Value() != DeviceSettings::WhizzbangLevelOverrideType::Off;
}

}  // namespace lumaro
