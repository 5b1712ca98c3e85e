#include "game/othergames/LoggerToEngine.h"

#include "game/app/logging/EngineLogHandler.h"

namespace lumaro {

void LoggerToEngine::InstallLoggerFallback() {
  const std::vector<std::shared_ptr<ILogHandler>> handlers{std::make_shared<LoggerToEngine>()};
  Logger::SetFallbackLogRing(std::make_shared<LogRing>(handlers, /*logRingSize=*/8));
}

void LoggerToEngine::HandleLog(int, const LogEntry& entry) {
  const bool isWanted[] = {LogDebug, LogInfo, LogLog, LogWarn, LogError};
  if (entry.source == LogSource::EngineLog || !isWanted[static_cast<int>(entry.level)]) return;
  EngineLogKind kind = EngineLogKind::Log;
  if (entry.level == LogLevel::Warn) kind = EngineLogKind::Warning;
  if (entry.level == LogLevel::Error) kind = EngineLogKind::Error;
  std::string line;
  entry.WriteFull(line);
  EngineLog::Write(kind, line, /*stackTrace=*/{}, /*isFromLogger=*/true);
}

void AddLoggerToEngine(std::vector<std::shared_ptr<ILogHandler>>& handlers) {
  auto toEngine = std::make_shared<LoggerToEngine>();
  toEngine->LogDebug = false;
  toEngine->LogLog = false;
  handlers.push_back(toEngine);
}

void EngineLogger::ListenForEngineLogs(const EngineLog::Listener& logCallback) {
  EngineLogHandler::Install();
  if (logCallback)
    Logger::Error(
        EngineErrorCodes::LogFeatureUnsupported, "EngineLogger.ListenForEngineLogs logCallback not supported");
}

CharArray& EngineCharArrayExtensions::Write(CharArray& charArray, const Ref<EngineObject>& object) {
  if (object) charArray & object->Name() & " (" & FullName(object->GetLife().Type()->key) & ")";
  return charArray;
}

}  // namespace lumaro
