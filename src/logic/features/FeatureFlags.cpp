/*
 * Works out the answer for a list of device filters once, then returns it by the list's address.
 */
#include "logic/features/FeatureFlags.h"

namespace lumaro::logic {

bool FeatureFlags::IsEnabled(const List<config::DeviceFilter>& filters) const {
  auto [known, isNew] = featureFlagByRef.try_emplace(&filters);
  if (isNew) known->second = DeviceFilterExtensions::MatchesAnyFilter(*deviceFilterInfoProvider, filters);
  return known->second;
}

}  // namespace lumaro::logic
