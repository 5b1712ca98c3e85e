#pragma once

namespace engine {

enum class EngineLogKind { Error, Assertion, Warning, Log, Exception };

struct EngineLogMessage {
  EngineLogKind kind = EngineLogKind::Log;
  std::string text, stackTrace;
};

// What went wrong in the engine itself, and exceptions that nobody caught. The game ends its session over an error or
// an exception here: what it can live with goes to the Logger.
class EngineLog {
 public:
  using Listener = std::function<void(const EngineLogMessage& message)>;

  // from any thread; printed as well
  static void Write(EngineLogKind kind, std::string text, std::string stackTrace = {});
  static void SetListener(Listener listener);   // hears everything at once, on the thread that wrote it
  static Signal<EngineLogMessage>& Received();  // on the main thread, with the next frame
  static void TellMainThread();                 // by the frame loop
};

}  // namespace engine
