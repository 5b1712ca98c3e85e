#include "game/devtools/console/LogEntryExtensions.h"

#include "core/text/LongTime.h"
#include "core/text/Utf16.h"
#include "game/devtools/console/OVCStyle.h"

namespace lumaro::LogEntryExtensions {

static constexpr int kChannelColumn = 10;  // characters

static std::string ValidPrefix(std::string_view bytes, int units) {
  std::string text;
  AssignUtf8(text, Utf16Prefix(bytes, units));
  return text;
}

std::string GetEngineLimitedMessage(const LogEntry& entry) { return ValidPrefix(entry.message, EngineMaxStringLength); }

std::string GetOVConsoleMessage(const LogEntry& log, bool includeChannel) {
  std::string line;
  if (log.repetitions > 1) line = Concat(log.repetitions, " x ");
  else WriteLogTime(line, log.timestamp);
  line += '-';
  if (includeChannel) {
    const std::string channel = ValidPrefix(log.channel, kChannelColumn);
    line += Concat(channel, std::string(kChannelColumn - Utf16Length(channel), ' '), "-");
  }
  line += ValidPrefix(log.message, EngineMaxStringLength - Utf16Length(line));
  return line;
}

std::string GetMessageToShowInLog(const LogEntry& entry, bool includeRepeats) {
  const std::string message = GetEngineLimitedMessage(entry);
  if (includeRepeats && entry.repetitions > 1) return Concat(entry.repetitions, "x ", message);
  return Concat(LocalLongTime(entry.timestamp, *currentCulture), "-", message);
}

Color GetColorForLevel(const LogEntry& entry) { return OVCStyle::ColorOf(entry.level); }

}  // namespace lumaro::LogEntryExtensions
