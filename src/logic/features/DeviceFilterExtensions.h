#pragma once
#include "logic/features/IDeviceFilterInfoProvider.h"
#include "model/config/features.h"

namespace lumaro::logic {

// Device filters: content that is only for some devices names them by environment, country and platform.
struct DeviceFilterExtensions {
  // an empty list: nobody
  static bool MatchesAnyFilter(const IDeviceFilterInfoProvider& device, const List<config::DeviceFilter>& filters);
  // an empty filter: everybody
  static bool MatchesFilter(const IDeviceFilterInfoProvider& device, const config::DeviceFilter& filter);
  // The first text that is meant for the device.
  static std::optional<std::string> FindMatch(
      const IDeviceFilterInfoProvider& device, const List<config::StringDeviceFilter>& stringFilters);

  // "DE" names one, "!DE" all others; the first entry that speaks of the text decides.
  static bool MatchesInvertibleString(const std::vector<std::string>& strings, std::string_view searchString);
};

}  // namespace lumaro::logic
