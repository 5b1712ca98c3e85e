#include "logic/bundles/LiveOpsBundleUtils.h"

namespace lumaro::logic {

std::vector<LiveOpsBundleGroupTemplate*> LiveOpsBundleUtils::Groups(const LiveOpsBundleConfig& config) {
  std::vector<LiveOpsBundleGroupTemplate*> groups;
  if (config.settings) groups = config.settings->bundleGroupsToUse();
  std::erase(groups, nullptr);
  return groups;
}

void LiveOpsBundleUtils::ForEachSlot(const LiveOpsBundleGroupTemplate& group, DateTime now, auto visit) {
  std::int64_t round = 0;
  for (const auto& entry : group.bundles) round += entry.durationMsecs;
  if (round <= 0) return;
  std::int64_t passed = (now - group.startTime()).WholeMilliseconds() % round;
  DateTime start = now - TimeSpan::FromMilliseconds(passed < 0 ? passed + round : passed);
  for (const auto& entry : group.bundles) {
    visit(entry.bundle(), Slot{start, start + entry.duration()});
    start += entry.duration();
  }
}

// A bundle may stand in several groups: that group counts which shows it now, else the first.
LiveOpsBundleUtils::Slot LiveOpsBundleUtils::GetSlot(
    const BaseLiveOpsBundleTemplate& bundle, const LiveOpsBundleConfig& config, DateTime now) {
  std::optional<Slot> found;
  for (const LiveOpsBundleGroupTemplate* group : Groups(config))
    ForEachSlot(*group, now, [&](const BaseLiveOpsBundleTemplate* shown, Slot slot) {
      if (shown == &bundle && (!found || (slot.Contains(now) && !found->Contains(now)))) found = slot;
    });
  return found.value_or(Slot{bundle.startTime(), bundle.endTime()});
}

std::vector<BaseLiveOpsBundleTemplate*> LiveOpsBundleUtils::GetCurrentBundlesFromBundleGroup(
    const LiveOpsBundleConfig& config, DateTime now) {
  std::vector<BaseLiveOpsBundleTemplate*> current;
  for (const LiveOpsBundleGroupTemplate* group : Groups(config))
    ForEachSlot(*group, now, [&](BaseLiveOpsBundleTemplate* shown, Slot slot) {
      if (shown && slot.Contains(now)) current.push_back(shown);
    });
  return current;
}

bool LiveOpsBundleUtils::IsHighPriorityBundle(
    const BaseLiveOpsBundleTemplate& bundle, const LiveOpsBundleConfig& config) {
  for (const LiveOpsBundleGroupTemplate* group : Groups(config))
    for (const auto& entry : group->bundles)
      if (entry.bundle_id == bundle.id) return group->highPriority;
  return false;
}

}  // namespace lumaro::logic
