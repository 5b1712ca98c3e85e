#include "game/app/logging/EngineLogHandler.h"

#include "core/callbacks/Unhandled.h"
#include "core/logging/LogRing.h"
#include "core/text/Ascii.h"
#include "core/text/Utf16.h"
#include "core/time/Clock.h"

namespace lumaro {

namespace {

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
  if (*engineLogsIgnored || message.isFromLogger) return;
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

std::string DefaultEngineLogErrorCodeGenerator::OwnLinesOf(std::string_view stackTrace) {
  std::string own;
  for (const auto line : std::views::split(stackTrace, '\n'))
    if (const std::string_view text(line.begin(), line.end()); text.find(".so.") == text.npos) own += text;
  return own;
}

int DefaultEngineLogErrorCodeGenerator::GenerateErrorCode(const EngineLogMessage& message) const {
  if (IsGraphicsError(message.text)) return SharedErrorCodes::EGL_ERROR;
  const std::string place = OwnLinesOf(message.stackTrace);
  return place.empty() ? 0 : StringHash32(place);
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

}  // namespace lumaro
