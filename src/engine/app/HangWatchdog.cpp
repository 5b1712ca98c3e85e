#include "engine/app/HangWatchdog.h"

#include <condition_variable>
#include <mutex>

namespace engine {

void HangWatchdog::WatchForHangs(int pollMs, int timeoutMs) {
  StopWatching();
  lastSignOfLife = Clock::now();
  watcher = std::jthread([this, pollMs, timeoutMs](std::stop_token stop) {
    Watch(stop, std::chrono::milliseconds(pollMs), std::chrono::milliseconds(timeoutMs));
  });
}

void HangWatchdog::Watch(std::stop_token stop, std::chrono::milliseconds poll, std::chrono::milliseconds timeout) {
  std::mutex mutex;
  std::unique_lock locked(mutex);
  std::condition_variable_any sleeper;  // the wait ends early only when the watchdog stops
  while (!sleeper.wait_for(locked, stop, poll, [&stop] { return stop.stop_requested(); })) {
    const auto silence = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - lastSignOfLife.load());
    if (silence > timeout) hangMs = silence.count();
  }
}

std::string HangWatchdog::HangReport() {
  lastSignOfLife = Clock::now();
  const std::int64_t silence = hangMs.exchange(0);
  return silence > 0 ? Concat("The main thread did not answer for ", silence, " ms.") : "";
}

}  // namespace engine
