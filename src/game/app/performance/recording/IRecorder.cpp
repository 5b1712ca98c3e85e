#include "game/app/performance/recording/IRecorder.h"

namespace lumaro {

bool RecorderEvent::AreEqual(std::string_view eventName, const RecorderEventData& customEventData) const {
  if (EventName != eventName) return false;
  return std::ranges::all_of(firstData, [&](const auto& own) {
    const std::string* given = customEventData.Find(own.first);
    return given && *given == own.second;
  });
}

RecorderEvents IRecorder::Reset() {
  RecorderEvents recorded = std::exchange(events, {});
  events.reserve(RecorderContants::DefaultEventCount);
  return recorded;
}

void IRecorder::AddData(RecorderEvent& event, const RecorderEventData& more) {
  for (const auto& [key, value] : more) event.CustomEventData.TryAdd(key, value);
}

}  // namespace lumaro
