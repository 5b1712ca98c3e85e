#pragma once
#include <memory>

#include "core/logging/LogEntry.h"
#include "core/logging/Logger.h"
#include "core/objects/Type.h"

namespace core {

// A number for the log and for whoever handles the error, and the name that developers know it by.
struct ErrorCode {
  int Code = 0;
  const char* Name = "";
};
using IErrorCode = ErrorCode;

// Takes the lines of one channel, from any thread.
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

// The way to write to an ILogger:  Log::From("comms").Warn("No answer from", host);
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
  // A warning that has a code also reaches the log collector.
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

// Hands out loggers to the libraries that the game and the server share. They print until a program installs another
// factory; the game installs one that writes into the Logger (LoggerFactories.h).
struct Log {
  static void Init(
      std::shared_ptr<ILoggerFactory> loggerFactory);  // before other threads log; earlier loggers stay as they are
  static ChannelLogger From(std::string channel);
  template <class T> static ChannelLogger From() { return From(ShortName(KeyOf<T>())); }  // the class names the channel
  static ChannelLogger Create() { return From(""); }
};

}  // namespace core
