#pragma once
#include "core/logging/Log.h"

// The two kinds of logger that Log can create.
namespace core::Logging {

// Prints each line to standard output, without time, level and channel. The game uses it only until it has started.
class ConsoleLogger final : public ILogger {
 public:
  void Write(LogLevel level, ErrorCode code, const std::exception_ptr& exception,
             std::initializer_list<TextPiece> pieces) const override;
};

class ConsoleLoggerFactory final : public ILoggerFactory {
 public:
  std::shared_ptr<ILogger> CreateLogger(std::string source) const override;  // returns the same logger for all sources
};

// Writes each line to the Logger, on its channel.
class EngineLogger final : public ILogger {
 public:
  static void Init();  // makes Log create these loggers

  explicit EngineLogger(std::string source) : channel(std::move(source)) {}
  void Write(LogLevel level, ErrorCode code, const std::exception_ptr& exception,
             std::initializer_list<TextPiece> pieces) const override;

 private:
  std::string channel;
};

class EngineLoggerFactory final : public ILoggerFactory {
 public:
  std::shared_ptr<ILogger> CreateLogger(std::string source) const override;
};

}  // namespace core::Logging
