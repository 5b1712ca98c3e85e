#pragma once
#include "logic/RuleRecords.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro::logic {

using liveopsbundleconfig::BaseLiveOpsBundleTemplate;
using liveopsbundleconfig::LiveOpsBundleConfig;
using liveopsbundleconfig::LiveOpsBundleGroupTemplate;

// The schedule of bundles. A bundle has its own times, or it belongs to a group. A group shows its entries one after
// the other and then starts again.
struct LiveOpsBundleUtils {
  using Bundle = BaseLiveOpsBundleTemplate;
  using Group = LiveOpsBundleGroupTemplate;
  struct Slot {
    DateTime Start, End;
  };

  // Returns the bundle's start and end. For a bundle in a group, they are in the cycle that contains `now`, and may be
  // in the past.
  static Slot GetSlot(const Bundle& bundle, const LiveOpsBundleConfig& config, DateTime now);
  static Bundle* GetBundleFromBundleGroup(const Group& group, DateTime now);  // includes the end of a slot
  static std::vector<Bundle*> GetCurrentBundlesFromBundleGroup(const LiveOpsBundleConfig& config, DateTime now);
  // Returns the first end of a running cycle. Changes within a cycle are ignored.
  static std::optional<DateTime> GetSoonestBundleGroupChange(const LiveOpsBundleConfig& config, DateTime now);
  static bool IsHighPriorityBundle(const Bundle& bundle, const LiveOpsBundleConfig& config);
};

}  // namespace lumaro::logic
