#include "core/logging/LogCollator.h"

#include <array>
#include <limits>

#include "core/logging/LogRing.h"
#include "core/logging/Logger.h"

namespace core {

namespace {

constexpr int kAll = std::numeric_limits<int>::max();

void AppendLine(std::string& text, const LogEntry& entry) {
  entry.WriteFull(text);
  text += '\n';
}

template <class Test>
void AppendSection(std::string& text, std::string_view title, const std::vector<LogEntry>& lines, const Test& belongs) {
  text += Concat("\n\n", title, "\n\n");
  for (const LogEntry& entry : lines)
    if (belongs(entry)) AppendLine(text, entry);
}

std::string UpperCase(std::string text) {
  for (char& letter : text)
    if (letter >= 'a' && letter <= 'z') letter += 'A' - 'a';
  return text;
}

}  // namespace

std::string LogCollator::Collate(std::string_view message, std::string_view calloutLogChannel) {
  std::string text = message.empty() ? "" : Concat(message, "\n\n");
  text += "FULL LOG:\n\n";
  CollateLatestMessagesTo(text, 200);
  const std::vector<LogEntry> lines = Logger::Ring()->GetLatestLines(kAll);
  AppendSection(text, "ERRORS:", lines, [](const LogEntry& entry) { return entry.level == LogLevel::Error; });
  AppendSection(text, "WARNINGS:", lines, [](const LogEntry& entry) { return entry.level == LogLevel::Warn; });
  if (calloutLogChannel.empty()) return text;
  const std::string channel = UpperCase(std::string(calloutLogChannel));
  AppendSection(text, Concat(calloutLogChannel, " TIMELINE:"), lines, [&](const LogEntry& entry) {
    return UpperCase(entry.channel) == channel;
  });
  return text;
}

void LogCollator::CollateLatestMessagesTo(std::string& msg, int numToCollate) {
  for (const LogEntry& entry : Logger::Ring()->GetLatestLines(numToCollate + 1)) AppendLine(msg, entry);
}

void LogCollator::CollateCountedMessages(std::string& msg, const CollaterConfig& maxes, std::string_view gapString) {
  CollateCountedMessages(msg, *Logger::Ring(), maxes, gapString);
}

void LogCollator::CollateCountedMessages(
    std::string& msg, const LogRing& logRing, const CollaterConfig& maxes, std::string_view gapString) {
  // in the order of LogLevel
  std::array left{maxes.MaxDebug, maxes.MaxInfo, maxes.MaxLog, maxes.MaxWarning, maxes.MaxError};
  const std::vector<LogEntry> lines = logRing.GetLatestLines(kAll);
  std::vector<std::size_t> chosen;  // the newest line first
  for (std::size_t i = lines.size(); i-- > 0;)
    if (left[static_cast<std::size_t>(lines[i].level)]-- > 0) chosen.push_back(i);

  for (std::size_t i = chosen.size(); i-- > 0;) {
    bool hasGapBefore = i + 1 < chosen.size() && chosen[i] != chosen[i + 1] + 1;
    if (hasGapBefore) msg += Concat(gapString, "\n");
    AppendLine(msg, lines[chosen[i]]);
  }
}

}  // namespace core
