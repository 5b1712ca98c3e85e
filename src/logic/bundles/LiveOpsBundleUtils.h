#pragma once
#include "logic/Names.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro::logic {

using liveopsbundleconfig::BaseLiveOpsBundleTemplate;
using liveopsbundleconfig::LiveOpsBundleConfig;
using liveopsbundleconfig::LiveOpsBundleGroupTemplate;

// When bundles are sold. Some have their own time; others stand in a group that shows one after the other, round and
// round.
struct LiveOpsBundleUtils {
  struct Slot {
    DateTime Start, End;
    bool Contains(DateTime when) const { return Start <= when && when < End; }
  };
  // of the round that is running
  static Slot GetSlot(const BaseLiveOpsBundleTemplate& bundle, const LiveOpsBundleConfig& config, DateTime now);
  // at most one of each group
  static std::vector<BaseLiveOpsBundleTemplate*> GetCurrentBundlesFromBundleGroup(
      const LiveOpsBundleConfig& config, DateTime now);
  static bool IsHighPriorityBundle(const BaseLiveOpsBundleTemplate& bundle, const LiveOpsBundleConfig& config);

 private:
  static void ForEachSlot(const LiveOpsBundleGroupTemplate& group, DateTime now, auto visit);
  static std::vector<LiveOpsBundleGroupTemplate*> Groups(const LiveOpsBundleConfig& config);
};

}  // namespace lumaro::logic
