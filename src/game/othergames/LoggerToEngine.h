#pragma once
#include "core/logging/LogRing.h"
#include "core/text/CharArray.h"
#include "engine/app/EngineLog.h"
#include "engine/scene/EngineObject.h"

namespace lumaro {

namespace EngineErrorCodes {
inline constexpr int NotCritical = 21001, LightmapCanister = 21002, LogFeatureUnsupported = 21003;
}

// Copies the game's log lines to the engine's log. In the game each logged error would then restart the session.
class LoggerToEngine final : public ILogHandler {
 public:
  static void InstallLoggerFallback();  // for lines that are logged before there is a log ring

  bool LogDebug = true, LogInfo = true, LogLog = true, LogWarn = true, LogError = true;
  void HandleLog(int entryIndex, const LogEntry& entry) override;
};

// Adds a handler that copies Info, Warn and Error lines to the engine's log.
void AddLoggerToEngine(std::vector<std::shared_ptr<ILogHandler>>& handlers);

// An older way to install the EngineLogHandler.
struct EngineLogger {
  // Does not support a callback, and logs an error for one.
  static void ListenForEngineLogs(const EngineLog::Listener& logCallback = {});
};

namespace EngineCharArrayExtensions {
// "Eye (engine::Camera)"; writes nothing for null.
CharArray& Write(CharArray& charArray, const Ref<EngineObject>& object);
}  // namespace EngineCharArrayExtensions

}  // namespace lumaro
