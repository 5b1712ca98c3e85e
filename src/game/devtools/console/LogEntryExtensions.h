#pragma once
#include "core/math/Color.h"
#include "game/app/logging/OVConsoleLogger.h"

// Formats a log line for the console's views. The result is always valid UTF-8, even if the log line is not.
namespace lumaro::LogEntryExtensions {

inline constexpr int EngineMaxStringLength = 16000;  // UTF-16 units

std::string GetEngineLimitedMessage(const LogEntry& entry);  // at most EngineMaxStringLength
// The text in the immediate-mode view, at most EngineMaxStringLength: "14:03:07.045-comms     -retry" or "3 x -retry".
std::string GetOVConsoleMessage(const LogEntry& log, bool includeChannel);
std::string GetMessageToShowInLog(const LogEntry& entry, bool includeRepeats);  // "14:03:07-retry" or "3x retry"
Color GetColorForLevel(const LogEntry& entry);

}  // namespace lumaro::LogEntryExtensions
