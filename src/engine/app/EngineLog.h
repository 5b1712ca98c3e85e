#pragma once

namespace engine {

enum class EngineLogKind { Error, Assertion, Warning, Log, Exception };

struct EngineLogMessage {
  EngineLogKind kind = EngineLogKind::Log;
  std::string text, stackTrace;
  bool isFromLogger = false;  // a copy of a line that the Logger already has
};

// Receives the engine's own errors, and exceptions that no code has caught. The game ends its session after an error or
// an exception here. For everything less severe, use the Logger.
class EngineLog {
 public:
  using Listener = std::function<void(const EngineLogMessage& message)>;

  // Any thread may call it. The message is also printed.
  static void Write(EngineLogKind kind, std::string text, std::string stackTrace = {}, bool isFromLogger = false);
  static void SetListener(Listener listener);   // called at once, on the thread that wrote the message
  static Signal<EngineLogMessage>& Received();  // dispatched on the main thread, in the next frame
  static void TellMainThread();                 // called by the frame loop
};

}  // namespace engine
