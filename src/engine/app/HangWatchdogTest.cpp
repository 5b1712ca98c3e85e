#include <gtest/gtest.h>

#include "engine/app/HangWatchdog.h"

namespace engine {
namespace {

TEST(HangWatchdog, ReportsASilenceOnceAndNothingAfterItsStop) {
  HangWatchdog watchdog;
  watchdog.WatchForHangs(/*pollMs=*/1, /*timeoutMs=*/5);
  std::string report;
  for (int silenceMs = 10; report.empty() && silenceMs < 20'000; silenceMs *= 2) {
    std::this_thread::sleep_for(std::chrono::milliseconds(silenceMs));
    report = watchdog.HangReport();
  }
  EXPECT_TRUE(report.starts_with("The main thread did not answer")) << report;

  watchdog.StopWatching();
  watchdog.HangReport();
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_EQ(watchdog.HangReport(), "");
}

}  // namespace
}  // namespace engine
