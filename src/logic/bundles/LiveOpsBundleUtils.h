#pragma once
#include "logic/RuleRecords.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro::logic {

using liveopsbundleconfig::BaseLiveOpsBundleTemplate;
using liveopsbundleconfig::LiveOpsBundleConfig;
using liveopsbundleconfig::LiveOpsBundleGroupTemplate;

// The schedule of bundles. A bundle has its own times, or stands in a group that shows its entries one after the
// other and then starts its cycle again.
struct LiveOpsBundleUtils {
  using Bundle = BaseLiveOpsBundleTemplate;
  using Group = LiveOpsBundleGroupTemplate;
  struct Slot {
    DateTime Start, End;
  };

  // The bundle's start and end. For a bundle of a group they lie in the cycle that contains `now`, perhaps before it.
  static Slot GetSlot(const Bundle& bundle, const LiveOpsBundleConfig& config, DateTime now);
  static Bundle* GetBundleFromBundleGroup(const Group& group, DateTime now);  // a slot includes its end
  static std::vector<Bundle*> GetCurrentBundlesFromBundleGroup(const LiveOpsBundleConfig& config, DateTime now);
  // The earliest end of a running cycle. Changes within a cycle are not reported.
  static std::optional<DateTime> GetSoonestBundleGroupChange(const LiveOpsBundleConfig& config, DateTime now);
  static bool IsHighPriorityBundle(const Bundle& bundle, const LiveOpsBundleConfig& config);
};

}  // namespace lumaro::logic
