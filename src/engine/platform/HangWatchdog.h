#pragma once
#include <atomic>
#include <thread>
#include "engine/platform/PlatformServices.h"

namespace engine {

// The vitals of a desktop. One thread looks at regular intervals whether the main thread still asks for reports, and
// leaves a report when it has not asked for longer than the time-out. A desktop does not record why a process ended.
class HangWatchdog final : public Vitals {
 public:
  std::optional<Exit> LastExit() override { return {}; }
  void WatchForHangs(int pollMs, int timeoutMs) override;
  void StopWatching() override { watcher = {}; }
  std::string HangReport() override;

 private:
  using Clock = std::chrono::steady_clock;
  void Watch(std::stop_token stop, std::chrono::milliseconds poll, std::chrono::milliseconds timeout);

  std::atomic<Clock::time_point> lastSignOfLife;
  std::atomic<std::int64_t> hangMs = 0;  // how long the main thread has been silent; 0: not too long
  std::jthread watcher;                  // last, so that it ends before the others go
};

}  // namespace engine
