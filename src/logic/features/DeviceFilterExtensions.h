#pragma once
#include "logic/features/IDeviceFilterInfoProvider.h"
#include "model/config/features.h"

namespace lumaro::logic {

// Device filters limit content to certain devices, by environment, country and platform.
struct DeviceFilterExtensions {
  // An empty list matches no device.
  static bool MatchesAnyFilter(const IDeviceFilterInfoProvider& device, const List<config::DeviceFilter>& filters);
  // An empty filter matches every device.
  static bool MatchesFilter(const IDeviceFilterInfoProvider& device, const config::DeviceFilter& filter);
  // Returns the first text whose filter matches the device.
  static std::optional<std::string> FindMatch(
      const IDeviceFilterInfoProvider& device, const List<config::StringDeviceFilter>& stringFilters);

  // "DE" matches one text, and "!DE" all others. The first entry that mentions the text decides. An unknown text
  // matches only an empty list.
  static bool MatchesInvertibleString(const std::vector<std::string>& strings,
                                      const std::optional<std::string>& searchString);
};

}  // namespace lumaro::logic
