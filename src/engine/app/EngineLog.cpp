#include "engine/app/EngineLog.h"

#include <cstdio>
#include <mutex>

#include "core/callbacks/Unhandled.h"
#include "core/logging/ConsoleLogger.h"
#include "engine/Single.h"

namespace engine {

namespace {

std::mutex lock;  // protects the next two members
Static<EngineLog::Listener> heardAtOnce;
Static<std::vector<EngineLogMessage>> untold;

struct MainThread {
  Signal<EngineLogMessage> received;
};

void Print(const EngineLogMessage& message) {
  bool isFine = message.kind == EngineLogKind::Log;
  if (isFine && !ConsoleLogger::Prints(LogLevel::Info)) return;
  std::string text = Concat(isFine ? "" : EnumName(message.kind), isFine ? "" : ": ", message.text, "\n",
                            message.stackTrace, message.stackTrace.empty() ? "" : "\n");
  std::FILE* stream = isFine ? stdout : stderr;
  std::fwrite(text.data(), 1, text.size(), stream);
  std::fflush(stream);
}

}  // namespace

void EngineLog::Write(EngineLogKind kind, std::string text, std::string stackTrace, bool isFromLogger) {
  EngineLogMessage message{kind, std::move(text), std::move(stackTrace), isFromLogger};
  Print(message);
  Listener listener;
  {
    std::lock_guard guard(lock);
    listener = *heardAtOnce;
    untold->push_back(message);
  }
  if (listener) listener(message);
}

void EngineLog::SetListener(Listener listener) {
  std::lock_guard guard(lock);
  *heardAtOnce = std::move(listener);
}

Signal<EngineLogMessage>& EngineLog::Received() { return Single<MainThread>().received; }

void EngineLog::TellMainThread() {
  std::vector<EngineLogMessage> messages;
  {
    std::lock_guard guard(lock);
    messages.swap(*untold);
  }
  for (const EngineLogMessage& message : messages) {
    try {
      Received().Dispatch(message);
    } catch (...) {
      ReportUnhandled(std::current_exception(), "listener to the engine's log");
    }
  }
}

}  // namespace engine
