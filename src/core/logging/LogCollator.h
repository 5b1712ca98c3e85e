#pragma once
#include <string>
#include <string_view>

namespace core {

class LogRing;

// Joins the latest log lines into one text, the oldest first, for bug reports and for the log collector.
class LogCollator {
 public:
  static constexpr std::string_view DefaultGapString = "...";  // replaces lines that were left out

  // The number of lines of each level in a short report.
  struct CollaterConfig {
    int MaxDebug = 20, MaxInfo = 20, MaxLog = 20, MaxWarning = 20, MaxError = 20;
  };

  // Returns a full report: the latest lines, then the errors, the warnings and the lines of one channel again.
  static std::string Collate(std::string_view message = {}, std::string_view calloutLogChannel = {});
  static void CollateLatestMessagesTo(std::string& msg, int numToCollate);  // the newest line and this many before it
  static void CollateCountedMessages(std::string& msg, const CollaterConfig& maxes,
                                     std::string_view gapString = DefaultGapString);
  static void CollateCountedMessages(std::string& msg, const LogRing& logRing, const CollaterConfig& maxes,
                                     std::string_view gapString = DefaultGapString);
};

}  // namespace core
