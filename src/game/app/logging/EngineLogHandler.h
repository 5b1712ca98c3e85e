#pragma once
#include "core/logging/LogRing.h"
#include "core/text/CharArray.h"
#include "engine/app/EngineLog.h"
#include "engine/scene/EngineObject.h"

namespace lumaro {

namespace EngineErrorCodes {
inline constexpr int NotCritical = 21001, LightmapCanister = 21002, LogFeatureUnsupported = 21003;
}

// Returns the error code for an error of the engine. With 0 the log creates a code from its own call stack.
class IEngineLogErrorCodeGenerator {
 public:
  virtual ~IEngineLogErrorCodeGenerator() = default;
  virtual int GenerateErrorCode(const EngineLogMessage& message) const = 0;
};

// All errors that are logged at the same place get the same code. All errors of the graphics driver share one code.
class DefaultEngineLogErrorCodeGenerator final : public IEngineLogErrorCodeGenerator {
 public:
  static bool IsGraphicsError(std::string_view message);
  int GenerateErrorCode(const EngineLogMessage& message) const override;
};

// Copies the engine's log lines to the game's log.
class EngineLogHandler {
 public:
  static bool EngineLogsToLogger();
  static void SetEngineLogsToLogger(bool enabled);  // enabled by default

  // Replaces an earlier Install. From now on uncaught exceptions are also written to the engine's log.
  // With `multiThreaded`, lines are copied at once on the thread that wrote them. Otherwise they are copied in the next
  // frame.
  static void Install(bool multiThreaded = true, std::shared_ptr<IEngineLogErrorCodeGenerator> errorCodeGenerator =
                                                     std::make_shared<DefaultEngineLogErrorCodeGenerator>());
  static void Uninstall();
};

// An older function to install the EngineLogHandler. The game does not use it.
struct EngineLogger {
  // Does not support a callback, and logs an error for one.
  static void ListenForEngineLogs(const EngineLog::Listener& logCallback = {});
};

// Copies the game's log lines to the engine's log. The game does not use it, because each logged error would restart
// the session.
class LoggerToEngine final : public ILogHandler {
 public:
  static void InstallLoggerFallback();  // for lines that are logged before there is a log ring

  bool LogDebug = true, LogInfo = true, LogLog = true, LogWarn = true, LogError = true;
  void HandleLog(int entryIndex, const LogEntry& entry) override;
};

namespace EngineCharArrayExtensions {
// "Eye (engine::Camera)"; writes nothing for null.
CharArray& Write(CharArray& charArray, const Ref<EngineObject>& object);
}  // namespace EngineCharArrayExtensions

}  // namespace lumaro
