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

int DefaultEngineLogErrorCodeGenerator::GenerateErrorCode(const EngineLogMessage& message) const {
  if (IsGraphicsError(message.text)) return SharedErrorCodes::EGL_ERROR;
  return CreateErrorHash(message.stackTrace.empty() ? message.text : message.stackTrace);
}

// Three digits depend on the beginning of the text, and five on all of it.
int DefaultEngineLogErrorCodeGenerator::CreateErrorHash(std::string_view text) {
  constexpr int kFirst = 900'000'000;
  auto size = [](std::string_view part) {
    return static_cast<std::uint32_t>(std::abs(std::int64_t(StringHash32(part))));
  };
  if (text.empty()) return kFirst;
  const std::uint32_t start = text.size() > 10 ? size(text.substr(0, 10)) % 1000 * 100'000 : 0;
  return static_cast<int>(kFirst + start + size(text) % 100'000);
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
