#include "logic/othergames/LiveOpsEventValidation.h"

namespace lumaro::logic {

LiveOpsValidationResult LiveOpsEventValidation::ValidateLiveOpsEvents(
    const std::vector<const BaseLiveOpsEventTemplate*>& templates, LiveOpsValidationResult result) {
  for (const BaseLiveOpsEventTemplate* event : templates) ValidateLiveOpsEvent(event, result);
  return result;
}

void LiveOpsEventValidation::ValidateLiveOpsEvent(
    const BaseLiveOpsEventTemplate* event, LiveOpsValidationResult& result) {
  using enum LiveOpsValidationResult::ResultType;
  if (!event) result.AddFail(FailFatal, "Null liveOpsEventTemplate");
  else if (!As<const liveopseventconfig::LiveOpsSongShuffleEventTemplate>(event) &&
           !As<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(event))
    result.AddFail(FailFatal, "BaseLiveOpsEventTemplate not allowed.");
}

std::string LiveOpsEventValidation::GetLiveOpsEventTitle(const BaseLiveOpsEventTemplate* event) {
  return event ? Concat("LiveOpsEvent id:", event->id, " (", event->idLabel, ")") : "";
}

}  // namespace lumaro::logic
