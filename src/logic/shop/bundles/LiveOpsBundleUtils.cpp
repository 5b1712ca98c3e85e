#include "logic/shop/bundles/LiveOpsBundleUtils.h"

#include <cmath>

namespace lumaro::logic {

using BundleGroup = LiveOpsBundleUtils::Group;
using BundleSlot = LiveOpsBundleUtils::Slot;

static std::vector<BundleGroup*> GroupsInUse(const LiveOpsBundleConfig& config) {
  return config.settings ? config.settings->bundleGroupsToUse() : std::vector<BundleGroup*>();
}

// The server divides seconds as doubles. Dividing ticks as integers would give another cycle at some borders.
static int GetIteration(DateTime now, DateTime start, TimeSpan cycleLength) {
  if (cycleLength <= TimeSpan()) return 0;
  const double elapsedSeconds = double((now - start).Ticks()) * 1e-7;
  const double cycleSeconds = double(cycleLength.Ticks()) * 1e-7;
  return TruncToInt(std::floor(elapsedSeconds / cycleSeconds));
}

// An entry whose row is missing still counts for the cycle's length.
static BundleSlot GetCycle(const BundleGroup& group, DateTime now) {
  TimeSpan length;
  for (const auto& entry : group.bundles) length += entry.duration();
  const int iteration = GetIteration(now, group.startTime(), length);
  const DateTime start = group.startTime() + TimeSpan::FromTicks(length.Ticks() * iteration);
  return {start, start + length};
}

static const liveopsbundleconfig::BundleByDuration* GetBundleAtTime(const BundleGroup& group, DateTime now) {
  DateTime end = GetCycle(group, now).Start;
  for (const auto& entry : group.bundles) {
    end += entry.duration();
    if (end >= now) return &entry;
  }
  return nullptr;
}

// Here, an entry whose row is missing takes no time.
static std::optional<BundleSlot> FindSlotInGroup(
    const BaseLiveOpsBundleTemplate& bundle, const BundleGroup& group, DateTime now) {
  DateTime start = GetCycle(group, now).Start;
  for (const auto& entry : group.bundles) {
    if (entry.bundle() == &bundle) return BundleSlot{start, start + entry.duration()};
    if (entry.bundle()) start += entry.duration();
  }
  return {};
}

// If several groups contain the bundle, the last one that shows it now counts, or else the first one.
BundleSlot LiveOpsBundleUtils::GetSlot(const Bundle& bundle, const LiveOpsBundleConfig& config, DateTime now) {
  std::optional<Slot> relevant;
  for (const Group* group : GroupsInUse(config)) {
    const std::optional<Slot> slot = FindSlotInGroup(bundle, *group, now);
    if (slot && (!relevant || (slot->Start <= now && now <= slot->End))) relevant = slot;
  }
  return relevant.value_or(Slot{bundle.startTime(), bundle.endTime()});
}

BaseLiveOpsBundleTemplate* LiveOpsBundleUtils::GetBundleFromBundleGroup(const Group& group, DateTime now) {
  const auto* entry = GetBundleAtTime(group, now);
  return entry ? entry->bundle() : nullptr;
}

std::vector<BaseLiveOpsBundleTemplate*> LiveOpsBundleUtils::GetCurrentBundlesFromBundleGroup(
    const LiveOpsBundleConfig& config, DateTime now) {
  std::vector<Bundle*> current;
  for (const Group* group : GroupsInUse(config))
    if (Bundle* bundle = GetBundleFromBundleGroup(*group, now)) current.push_back(bundle);
  return current;
}

std::optional<DateTime> LiveOpsBundleUtils::GetSoonestBundleGroupChange(
    const LiveOpsBundleConfig& config, DateTime now) {
  std::optional<DateTime> soonest;
  for (const Group* group : GroupsInUse(config)) {
    if (!GetBundleAtTime(*group, now)) continue;
    const DateTime end = GetCycle(*group, now).End;
    if (!soonest || end < *soonest) soonest = end;
  }
  return soonest;
}

bool LiveOpsBundleUtils::IsHighPriorityBundle(const Bundle& bundle, const LiveOpsBundleConfig& config) {
  for (const Group* group : GroupsInUse(config))
    for (const auto& entry : group->bundles)
      if (entry.bundle_id == bundle.id) return group->highPriority;
  return false;
}

}  // namespace lumaro::logic
