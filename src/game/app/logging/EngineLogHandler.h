#pragma once
#include "core/logging/LogRing.h"
#include "engine/app/EngineLog.h"

namespace lumaro {

// Takes the engine's log into the game's, where it is kept, shown and sent like any other line.
class EngineLogHandler {
 public:
  static void Install();  // from now on uncaught exceptions are in the engine's log, too
  static void Uninstall();

  // The same error from the same place has the same code, whatever it says. 0: the log finds one.
  static int GenerateErrorCode(const std::string& message, const std::string& stackTrace);
};

// The other way round: writes the game's lines to the engine's log, for those who look only there.
class LoggerToEngine final : public ILogHandler {
 public:
  bool LogDebug = true, LogInfo = true, LogLog = true, LogWarn = true, LogError = true;
  void HandleLog(int entryIndex, const LogEntry& entry) override;
};

}  // namespace lumaro
