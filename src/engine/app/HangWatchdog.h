#pragma once
#include <atomic>
#include <thread>
#include "engine/app/PlatformServices.h"

namespace engine {

// Detects a blocked main thread on a desktop. The main thread calls HangReport in every frame. If it does not for
// longer than the timeout, another thread writes a report. A desktop does not record why a process ended.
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
  std::atomic<std::int64_t> hangMs = 0;  // how long the main thread has been blocked; 0: within the timeout
  std::jthread watcher;                  // declared last, so that it stops before the other members are destroyed
};

}  // namespace engine
