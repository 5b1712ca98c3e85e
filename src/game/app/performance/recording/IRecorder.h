#pragma once
#include "game/app/performance/recording/RecorderEvent.h"

namespace lumaro {

// Measures one value for each active event. A Runner calls Collect once in each frame.
class IRecorder {
 public:
  virtual ~IRecorder() = default;

  virtual bool IsSupported() const { return true; }  // false: this device cannot measure the value
  virtual void Start(const std::string& eventName, const RecorderEventData& customEventData) = 0;
  // Data that was not given to Start is added to the event.
  virtual void Stop(const std::string& eventName, const RecorderEventData& customEventData) = 0;
  virtual void Collect() {}
  virtual void SetCount(const std::string&, int, const RecorderEventData&) {}

  const RecorderEvents& Events() const { return events; }  // in the order in which they started
  int EventCount() const { return static_cast<int>(events.size()); }
  void Clear() { events.clear(); }
  virtual RecorderEvents Reset();  // returns all recorded events and removes them from the recorder

 protected:
  IRecorder() { events.reserve(RecorderContants::DefaultEventCount); }
  // Returns the first event with this name and data, or creates it.
  template <class Bucket>
  Bucket& GetBucket(const std::string& eventName, const RecorderEventData& customEventData) {
    for (const auto& event : events)
      if (event->AreEqual(eventName, customEventData)) return static_cast<Bucket&>(*event);
    events.push_back(std::make_shared<Bucket>(eventName, customEventData));
    return static_cast<Bucket&>(*events.back());
  }
  static void AddData(RecorderEvent& event, const RecorderEventData& more);

  RecorderEvents events;
};

// Turns recorded events into reports. It is made on the main thread and works on another.
class IWriter {
 public:
  virtual ~IWriter() = default;
  // Returns when all events are written. onComplete is called there once for each event, and may be missing.
  virtual void WriteAsync(const RecorderEvents& recorderEvents, const std::function<void()>& onComplete,
                          const RecorderEventData& gameData) = 0;
  virtual void GiveUp() {}  // from any thread: the program ends, so nothing is waited for
};

// Draws what a recorder has, with the immediate widgets.
class IViewer {
 public:
  virtual ~IViewer() = default;
  virtual void View(const IRecorder& recorder) = 0;
};

}  // namespace lumaro
