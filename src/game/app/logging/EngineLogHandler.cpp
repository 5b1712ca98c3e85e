#include "game/app/logging/EngineLogHandler.h"

#include "core/objects/Unhandled.h"
#include "core/text/Ascii.h"
#include "core/text/Utf16.h"
#include "core/time/Clock.h"

namespace lumaro {

namespace {

thread_local bool blockIncomingEngineLogs = false;  // while the game's own lines are on their way to the engine

struct Kind {
  LogLevel level;
  bool hasCode;
};
constexpr Kind kKinds[] = {
    {LogLevel::Error, true},
    {LogLevel::Error, true},
    {LogLevel::Warn, false},
    {LogLevel::Info, false},
    {LogLevel::Error, true}};

void TakeIn(const EngineLogMessage& message) {
  if (blockIncomingEngineLogs) return;
  const Kind& kind = kKinds[static_cast<int>(message.kind)];
  LogEntry entry;
  entry.timestamp = SystemClock::Read();
  entry.level = kind.level;
  entry.source = LogSource::EngineLog;
  entry.message = message.text;
  if (kind.hasCode) {
    entry.errorCode = EngineLogHandler::GenerateErrorCode(message.text, message.stackTrace);
    if (!message.stackTrace.empty()) entry.message += Concat("\nStack Track:", message.stackTrace);
  }
  Logger::Ring()->AddLogEntry(entry);
}

bool ContainsIgnoringCase(std::string_view text, std::string_view word) {
  return !std::ranges::search(text, word, {}, SmallAscii, SmallAscii).empty();
}

}  // namespace

void EngineLogHandler::Install() {
  EngineLog::SetListener(&TakeIn);
  *unhandledHandler = {[](const std::exception_ptr& error, const char* where) {
    EngineLog::Write(EngineLogKind::Exception, Concat(MessageOf(error), " (uncaught, in a ", where, ")"));
  }};
}

void EngineLogHandler::Uninstall() {
  EngineLog::SetListener({});
  *unhandledHandler = {};
}

int EngineLogHandler::GenerateErrorCode(const std::string& message, const std::string& stackTrace) {
  for (std::string_view ofGraphics : {"EGL_BAD_NATIVE_WINDOW", "[EGL]", "GLSL link failed"})
    if (ContainsIgnoringCase(message, ofGraphics)) return SharedErrorCodes::EGL_ERROR;
  return stackTrace.empty() ? 0 : StringHash32(stackTrace);
}

void LoggerToEngine::HandleLog(int, const LogEntry& entry) {
  const bool isWanted[] = {LogDebug, LogInfo, LogLog, LogWarn, LogError};
  if (entry.source == LogSource::EngineLog || !isWanted[static_cast<int>(entry.level)]) return;
  std::string line;
  entry.WriteFull(line);
  bool outer = std::exchange(blockIncomingEngineLogs, true);
  EngineLog::Write(
      entry.level == LogLevel::Error ? EngineLogKind::Error
      : entry.level == LogLevel::Warn
          ? EngineLogKind::Warning
          : EngineLogKind::Log,
      line);
  blockIncomingEngineLogs = outer;
}

}  // namespace lumaro
