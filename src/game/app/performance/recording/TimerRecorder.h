#pragma once
#include "game/app/performance/recording/IRecorder.h"

namespace lumaro {

// Measures how long something takes, each time that it happens.
struct TimerBucket final : RecorderEvent {
  using RecorderEvent::RecorderEvent;
  double startedAt = 0, elapsed = 0;  // startedAt: seconds since the start of the app; elapsed: seconds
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

// Counts how often something happens. Start adds one, and Stop subtracts one.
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
