#pragma once
#include "core/logging/LogRing.h"
#include "core/text/CharArray.h"
#include "engine/app/EngineLog.h"
#include "engine/scene/EngineObject.h"

namespace lumaro {

namespace EngineErrorCodes {
inline constexpr int NotCritical = 21001, LightmapCanister = 21002, LogFeatureUnsupported = 21003;
}

// Gives an error of the engine its code. 0 leaves that to the log, which hashes its own call stack.
class IEngineLogErrorCodeGenerator {
 public:
  virtual ~IEngineLogErrorCodeGenerator() = default;
  virtual int GenerateErrorCode(const EngineLogMessage& message) const = 0;
};

// Errors from one place have one code, whatever they say. All errors of the graphics driver share one.
class DefaultEngineLogErrorCodeGenerator final : public IEngineLogErrorCodeGenerator {
 public:
  static bool IsGraphicsError(std::string_view message);
  int GenerateErrorCode(const EngineLogMessage& message) const override;
};

// Takes the engine's log into the game's, where its lines are kept, shown and sent like any other.
class EngineLogHandler {
 public:
  static bool EngineLogsToLogger();
  static void SetEngineLogsToLogger(bool enabled);  // on at the start

  // Replaces an earlier Install. From now on uncaught exceptions are written to the engine's log, too.
  // multiThreaded: lines are taken at once, on the thread that wrote them; otherwise with the next frame.
  static void Install(bool multiThreaded = true, std::shared_ptr<IEngineLogErrorCodeGenerator> errorCodeGenerator =
                                                     std::make_shared<DefaultEngineLogErrorCodeGenerator>());
  static void Uninstall();
};

// An older way to install the EngineLogHandler. The game does not use it.
struct EngineLogger {
  static void ListenForEngineLogs(const EngineLog::Listener& logCallback = {});  // a callback is refused with an error
};

// Writes the game's lines to the engine's log. The game does not use it: each logged error would restart the session.
class LoggerToEngine final : public ILogHandler {
 public:
  static void InstallLoggerFallback();  // for the lines that are logged while no ring is installed

  bool LogDebug = true, LogInfo = true, LogLog = true, LogWarn = true, LogError = true;
  void HandleLog(int entryIndex, const LogEntry& entry) override;
};

namespace EngineCharArrayExtensions {
CharArray& Write(CharArray& charArray, const Ref<EngineObject>& object);  // "Eye (engine::Camera)"; nothing for none
}  // namespace EngineCharArrayExtensions

}  // namespace lumaro
