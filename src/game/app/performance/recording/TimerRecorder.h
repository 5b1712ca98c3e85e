#pragma once
#include "game/app/performance/recording/IRecorder.h"

namespace lumaro {

// How long something took, each time that it was done.
struct TimerBucket final : RecorderEvent {
  using RecorderEvent::RecorderEvent;
  double startedAt = 0, elapsed = 0;  // seconds since the start of the app; seconds
  bool isRunning = false;
  int Count = 0;
  double TotalMs = 0, MaxMs = 0;
};
class TimerRecorder final : public IRecorder {
 public:
  void Start(const std::string& eventName, const RecorderEventData& customEventData) override;
  void Stop(const std::string& eventName, const RecorderEventData& customEventData) override;
  void SetCount(const std::string& eventName, int count, const RecorderEventData& customEventData) override;
};

// How often something happened. Start adds one, Stop takes one away.
struct CountBucket final : RecorderEvent {
  using RecorderEvent::RecorderEvent;
  int Count = 0;
};
class CountRecorder final : public IRecorder {
 public:
  void Start(const std::string& eventName, const RecorderEventData& data) override { Add(eventName, 1, data); }
  void Stop(const std::string& eventName, const RecorderEventData& data) override { Add(eventName, -1, data); }
  void Add(const std::string& eventName, int count, const RecorderEventData& customEventData);
  void SetCount(const std::string& eventName, int count, const RecorderEventData& customEventData) override;
};

}  // namespace lumaro
