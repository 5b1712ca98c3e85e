#pragma once
#include "core/logging/LogRing.h"
#include "core/logging/Logger.h"

namespace core {

// Refers to a log line by its number. The line may be overwritten later:  if (selected) Show(selected.Value());
struct LogEntryReference {
  int LogIndex = -1;
  explicit operator bool() const { return Logger::Ring()->HaveLogEntry(LogIndex); }
  LogEntry Value() const { return Logger::Ring()->GetLogLine(LogIndex); }
  std::optional<LogEntry> Find() const { return Logger::Ring()->FindLogLine(LogIndex); }  // tests and reads in one step
  void Clear() { LogIndex = -1; }
  friend bool operator==(LogEntryReference, LogEntryReference) = default;
};

}  // namespace core
