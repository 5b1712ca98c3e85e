#pragma once
#include <string>
#include <string_view>

namespace core {

class LogRing;

// The latest lines of the log as one text, the oldest first, for bug reports and for the log collector.
class LogCollator {
 public:
  static constexpr std::string_view DefaultGapString = "...";  // stands where lines were left out

  // How many lines of each level a short report keeps.
  struct CollaterConfig {
    int MaxDebug = 20, MaxInfo = 20, MaxLog = 20, MaxWarning = 20, MaxError = 20;
  };

  // Everything that somebody who looks into a problem asks for: the latest lines, and again the errors, the warnings
  // and the lines of one channel.
  static std::string Collate(std::string_view message = {}, std::string_view calloutLogChannel = {});
  static void CollateLatestMessagesTo(std::string& msg, int numToCollate);  // the newest line, and so many before it
  static void CollateCountedMessages(std::string& msg, const CollaterConfig& maxes,
                                     std::string_view gapString = DefaultGapString);
  static void CollateCountedMessages(std::string& msg, const LogRing& logRing, const CollaterConfig& maxes,
                                     std::string_view gapString = DefaultGapString);
};

}  // namespace core
