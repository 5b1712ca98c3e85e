#pragma once
#include <memory>

#include "core/logging/LogEntry.h"
#include "core/logging/Logger.h"
#include "core/objects/Type.h"

namespace core {

// An error's number, for the log and for code that handles the error, and its name for developers.
struct ErrorCode {
  int Code = 0;
  const char* Name = "";
};
using IErrorCode = ErrorCode;

// Writes the lines of one channel. Any thread may call it.
class ILogger {
 public:
  virtual ~ILogger() = default;
  virtual void Write(LogLevel level, ErrorCode code, const std::exception_ptr& exception,
                     std::initializer_list<TextPiece> pieces) const = 0;
};

class ILoggerFactory {
 public:
  virtual ~ILoggerFactory() = default;
  virtual std::shared_ptr<ILogger> CreateLogger(std::string source) const = 0;
};

// Writes lines to an ILogger:  Log::From("comms").Warn("No answer from", host);
class ChannelLogger {
 public:
  explicit ChannelLogger(std::shared_ptr<ILogger> target) : logger(std::move(target)) {}

  template <class... P> void Debug(const P&... pieces) const {
    logger->Write(LogLevel::Debug, {}, {}, {TextPiece(pieces)...});
  }
  template <class... P> void Info(const P&... pieces) const {
    logger->Write(LogLevel::Info, {}, {}, {TextPiece(pieces)...});
  }
  template <class... P> void Warn(const P&... pieces) const {
    logger->Write(LogLevel::Warn, {}, {}, {TextPiece(pieces)...});
  }
  // A warning with a code also goes to the log collector.
  template <class... P> void Warn(ErrorCode code, const P&... pieces) const {
    Warn(code, std::exception_ptr(), pieces...);
  }
  template <class... P> void Warn(ErrorCode code, const std::exception_ptr& exception, const P&... pieces) const {
    logger->Write(LogLevel::Warn, code, exception, {TextPiece(pieces)...});
  }
  template <class... P> void Error(ErrorCode code, const P&... pieces) const {
    Error(code, std::exception_ptr(), pieces...);
  }
  template <class... P> void Error(ErrorCode code, const std::exception_ptr& exception, const P&... pieces) const {
    logger->Write(LogLevel::Error, code, exception, {TextPiece(pieces)...});
  }

 private:
  std::shared_ptr<ILogger> logger;
};

// Creates loggers for the libraries that the game and the server share. Without a factory, lines are printed. The game
// installs a factory that writes to the Logger (LoggerFactories.h).
struct Log {
  static void Init(
      // Call this before other threads log; existing loggers do not change.
      std::shared_ptr<ILoggerFactory> loggerFactory);
  static ChannelLogger From(std::string channel);
  // Uses the class name as the channel.
  template <class T> static ChannelLogger From() { return From(ShortName(KeyOf<T>())); }
  static ChannelLogger Create() { return From(""); }
};

}  // namespace core
