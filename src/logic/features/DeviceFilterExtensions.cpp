/*
 * Decides whether a device meets the filters of the configuration. Each question about a list of
 * filters comes down to MatchesFilter, which in turn leaves environment and country to
 * MatchesInvertibleString. The tests stop at the first answer, so the order of entries counts.
 */
#include "logic/features/DeviceFilterExtensions.h"

#include "logic/utilities/Queries.h"

namespace lumaro::logic {

bool DeviceFilterExtensions::MatchesAnyFilter(
    const IDeviceFilterInfoProvider& device, const List<config::DeviceFilter>& filters) {
  for (const config::DeviceFilter& filter : filters)
    if (MatchesFilter(device, filter)) return true;
  return false;
}

bool DeviceFilterExtensions::MatchesFilter(
    const IDeviceFilterInfoProvider& device, const config::DeviceFilter& filter) {
  if (!MatchesInvertibleString(filter.enviroments, device.EnvironmentName())) return false;
  // Only read the country if a filter needs it. Before a session it is unknown, and reading it logs an error.
  if (!filter.countries.empty() && !MatchesInvertibleString(filter.countries, device.CountryCode())) return false;
  return filter.platforms.empty() || Contains(filter.platforms, device.DevicePlatform());
}

std::optional<std::string> DeviceFilterExtensions::FindMatch(
    const IDeviceFilterInfoProvider& device, const List<config::StringDeviceFilter>& stringFilters) {
  for (const config::StringDeviceFilter& entry : stringFilters)
    if (!entry.filter || MatchesFilter(device, *entry.filter)) return entry.value;
  return {};
}

bool DeviceFilterExtensions::MatchesInvertibleString(
    const std::vector<std::string>& strings, const std::optional<std::string>& searchString) {
  if (strings.empty()) return true;
  if (!searchString) return false;
  bool hasExclusions = false;
  for (std::string_view entry : strings) {
    bool excludes = entry.starts_with('!');
    // A true value counts as 1 here and cuts off the "!".
    if (entry.substr(excludes) == *searchString) return !excludes;
    hasExclusions |= excludes;
  }
  // No entry named the text. With "GB", the list "DE", "!FR" matches because it excludes
  // something, while "DE", "FR" does not.
  return hasExclusions;
}

}  // namespace lumaro::logic
