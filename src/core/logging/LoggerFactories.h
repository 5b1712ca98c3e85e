#pragma once
#include "core/logging/Log.h"

// The two kinds of logger that Log can hand out.
namespace core::Logging {

// Prints each line to standard output, without time, level or channel. The game does not use it once it has started.
class ConsoleLogger final : public ILogger {
 public:
  void Write(LogLevel level, ErrorCode code, const std::exception_ptr& exception,
             std::initializer_list<TextPiece> pieces) const override;
};

class ConsoleLoggerFactory final : public ILoggerFactory {
 public:
  std::shared_ptr<ILogger> CreateLogger(std::string source) const override;  // one logger for all sources
};

// Writes each line into the Logger, on its channel.
class EngineLogger final : public ILogger {
 public:
  static void Init();  // from now on Log hands out these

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
