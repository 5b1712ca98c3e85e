#pragma once

namespace lumaro {

struct RecorderContants {
  static constexpr std::size_t DefaultBucketSize = 1024, DefaultEventCount = 64;  // room at first, no limits
};

using RecorderEventData = OrderedMap<std::string, std::string>;

// What one recorder has measured of one event, such as a song: its "bucket". It is a plain value, because the writers
// read it on another thread.
struct RecorderEvent {
  RecorderEvent(std::string name, RecorderEventData data)
      : EventName(std::move(name)), CustomEventData(std::move(data)) {}
  virtual ~RecorderEvent() = default;

  // Whether these words mean this bucket: the same name, and every entry of its own data. More data does no harm.
  bool AreEqual(std::string_view eventName, const RecorderEventData& customEventData) const;

  std::string EventName;
  RecorderEventData CustomEventData;
};
using RecorderEvents = std::vector<std::shared_ptr<RecorderEvent>>;

}  // namespace lumaro
