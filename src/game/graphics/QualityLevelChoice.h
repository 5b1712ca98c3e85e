#pragma once
#include "game/graphics/RecordFunctions.h"
#include "model/scaling.fwd.h"

namespace lumaro {

// The names of a device and of its graphics chip, without spaces.
struct DeviceInfo {
  std::string DeviceModel, GraphicsChipset;
  scaling::Platform Platform{};  // Android
  static DeviceInfo OfThisDevice();
};

// Chooses the quality level of a device. The device's model decides, else its graphics chip, else the first group whose
// requirements are met, else the level "Default" is used. Returns null if that level does not exist.
scaling::ScalingLevel* CalculateQualityLevel(const scaling::ScalingConfig& config, const DeviceInfo& device);

// "Nova*" matches every name that starts with "Nova", and "*Pro" every name that ends with "Pro".
bool MatchesPattern(std::string_view name, std::string_view pattern);

bool IsMet(const scaling::ScalingRequirement& requirement);  // true for an unknown kind

RecordFunctions<bool, scaling::ScalingRequirement>& RequirementFunctions();
// Adds a kind of requirement of another game. A kind that has a function already is an error.
template <class Record>
void RegisterRequirement(const Func<bool, const Record&>& isMet) {
  RequirementFunctions().Add<Record>(isMet);
}

}  // namespace lumaro
