#pragma once

namespace lumaro {

struct RecorderContants {
  static constexpr std::size_t DefaultBucketSize = 1024, DefaultEventCount = 64;  // initial capacities, not limits
};

using RecorderEventData = OrderedMap<std::string, std::string>;

// The measurements of one recorder for one event, such as a song. Writers read it on another thread, so it contains
// only plain values.
struct RecorderEvent {
  RecorderEvent(std::string name, RecorderEventData data)
      : EventName(std::move(name)), CustomEventData(data), firstData(std::move(data)) {}
  virtual ~RecorderEvent() = default;

  // True when the names are equal and customEventData contains all data that this event began with.
  bool AreEqual(std::string_view eventName, const RecorderEventData& customEventData) const;

  std::string EventName;
  RecorderEventData CustomEventData;  // includes what was added later

 private:
  RecorderEventData firstData;
};
using RecorderEvents = std::vector<std::shared_ptr<RecorderEvent>>;

}  // namespace lumaro
