#pragma once
#include "core/logging/LogRing.h"
#include "core/logging/Logger.h"

namespace core {

// Names a line of the log by its number, also when the line has gone meanwhile:  if (selected) Show(selected.Value());
struct LogEntryReference {
  int LogIndex = -1;
  explicit operator bool() const { return Logger::Ring()->HaveLogEntry(LogIndex); }
  LogEntry Value() const { return Logger::Ring()->GetLogLine(LogIndex); }
  std::optional<LogEntry> Find() const { return Logger::Ring()->FindLogLine(LogIndex); }  // test and read in one step
  void Clear() { LogIndex = -1; }
  friend bool operator==(LogEntryReference, LogEntryReference) = default;
};

}  // namespace core
