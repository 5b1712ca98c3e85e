#pragma once
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/utilities/LiveOpsValidationResult.h"

namespace lumaro::logic {

// Checks a database of live events, for tools that publish only song shuffles and leaderboards. All other kinds are
// refused, also the totalisers of the shipped content.
struct LiveOpsEventValidation {
  static LiveOpsValidationResult Create() { return LiveOpsValidationResult("LiveOpsEventValidation"); }
  static LiveOpsValidationResult ValidateLiveOpsEvents(
      const std::vector<const BaseLiveOpsEventTemplate*>& templates, LiveOpsValidationResult result = Create());
  static void ValidateLiveOpsEvent(const BaseLiveOpsEventTemplate* event, LiveOpsValidationResult& result);
  static std::string GetLiveOpsEventTitle(const BaseLiveOpsEventTemplate* event);
};

}  // namespace lumaro::logic
