#include "game/app/logging/EngineLogHandler.h"

#include "core/objects/Unhandled.h"
#include "core/text/Ascii.h"
#include "core/text/Utf16.h"
#include "core/time/Clock.h"

namespace lumaro {

namespace {

thread_local bool blockIncomingEngineLogs = false;  // true while the game writes its own lines to the engine's log
Static<bool> engineLogsIgnored;
Static<SubscriptionToken> mainThreadSubscription;

LogLevel LevelOf(EngineLogKind kind) {
  switch (kind) {
    case EngineLogKind::Error:
    case EngineLogKind::Assertion:
    case EngineLogKind::Exception: return LogLevel::Error;
    case EngineLogKind::Warning: return LogLevel::Warn;
    case EngineLogKind::Log: return LogLevel::Info;
  }
  throw OutOfRangeError("logType");
}

void ApplicationOnLogMessageReceived(const EngineLogMessage& message, const IEngineLogErrorCodeGenerator& generator) {
  if (*engineLogsIgnored || blockIncomingEngineLogs) return;
  LogEntry entry;
  entry.timestamp = SystemClock::Read();
  entry.level = LevelOf(message.kind);
  entry.source = LogSource::EngineLog;
  entry.message = message.text;
  if (entry.level == LogLevel::Error) entry.errorCode = generator.GenerateErrorCode(message);
  const std::shared_ptr<LogRing> ring = Logger::Ring();
  if (entry.level >= ring->StackTraceFrom) {
    if (!message.stackTrace.empty()) entry.message += Concat("\nStack Track:", message.stackTrace);
    entry.stackTrace = CallStack::Record();
  }
  ring->AddLogEntry(entry);
}

// Receives the engine's log lines on the main thread while it is subscribed.
class MainThreadListener final : public Object {
 public:
  explicit MainThreadListener(std::shared_ptr<IEngineLogErrorCodeGenerator> codes) : generator(std::move(codes)) {}
  void OnReceived(const EngineLogMessage& message) { ApplicationOnLogMessageReceived(message, *generator); }

 private:
  std::shared_ptr<IEngineLogErrorCodeGenerator> generator;
};

}  // namespace

bool DefaultEngineLogErrorCodeGenerator::IsGraphicsError(std::string_view message) {
  for (std::string_view marker : {"EGL_BAD_NATIVE_WINDOW", "[EGL]", "GLSL link failed"})
    if (!std::ranges::search(message, marker, {}, SmallAscii, SmallAscii).empty()) return true;
  return false;
}

int DefaultEngineLogErrorCodeGenerator::GenerateErrorCode(const EngineLogMessage& message) const {
  if (IsGraphicsError(message.text)) return SharedErrorCodes::EGL_ERROR;
  return message.stackTrace.empty() ? 0 : StringHash32(message.stackTrace);
}

bool EngineLogHandler::EngineLogsToLogger() { return !*engineLogsIgnored; }
void EngineLogHandler::SetEngineLogsToLogger(bool enabled) { *engineLogsIgnored = !enabled; }

void EngineLogHandler::Install(bool multiThreaded, std::shared_ptr<IEngineLogErrorCodeGenerator> errorCodeGenerator) {
  Uninstall();
  if (multiThreaded) {
    EngineLog::SetListener([errorCodeGenerator](const EngineLogMessage& message) {
      ApplicationOnLogMessageReceived(message, *errorCodeGenerator);
    });
  } else {
    *mainThreadSubscription = EngineLog::Received().AddWithToken(
        New<MainThreadListener>(errorCodeGenerator), &MainThreadListener::OnReceived);
  }
  *unhandledHandler = {[](const std::exception_ptr& error, const char* where) {
    EngineLog::Write(
        EngineLogKind::Exception, Concat(MessageOf(error), " (uncaught, in a ", where, ")"), StackTraceOf(error));
  }};
}

void EngineLogHandler::Uninstall() {
  EngineLog::SetListener({});
  std::exchange(*mainThreadSubscription, {}).Unsubscribe();
  *unhandledHandler = {};
}

void EngineLogger::ListenForEngineLogs(const EngineLog::Listener& logCallback) {
  EngineLogHandler::Install();
  if (logCallback)
    Logger::Error(
        EngineErrorCodes::LogFeatureUnsupported, "EngineLogger.ListenForEngineLogs logCallback not supported");
}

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
  const bool wasBlocked = std::exchange(blockIncomingEngineLogs, true);
  EngineLog::Write(kind, line);
  blockIncomingEngineLogs = wasBlocked;
}

CharArray& EngineCharArrayExtensions::Write(CharArray& charArray, const Ref<EngineObject>& object) {
  if (object) charArray & object->Name() & " (" & FullName(object->GetLife().Type()->key) & ")";
  return charArray;
}

}  // namespace lumaro
