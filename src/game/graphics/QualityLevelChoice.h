#pragma once
#include "model/scaling.fwd.h"

namespace lumaro {

// What tells one device from another. Names are without blanks.
struct DeviceInfo {
  std::string DeviceModel, GraphicsChipset;
  static DeviceInfo OfThisDevice();
};

// The quality level for a device: what its model is listed for, else its graphics chip, else the first group whose
// requirements it meets, else "Default". None where there is not even that.
scaling::ScalingLevel* CalculateQualityLevel(const scaling::ScalingConfig& config, const DeviceInfo& device);

// "Nova*" fits all that begin so, "*Pro" all that end so.
bool MatchesPattern(std::string_view name, std::string_view pattern);

bool IsMet(const scaling::ScalingRequirement& requirement);

}  // namespace lumaro
