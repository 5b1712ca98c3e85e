#pragma once
#include "core/logging/LogEntry.h"
#include "core/logging/Logger.h"
#include "core/objects/Type.h"

namespace core {

// A number for the log and for whoever handles the error, and the name that developers know it by.
struct ErrorCode {
  int Code = 0;
  const char* Name = "";
};

// Logs on one channel, for classes that have much to say.
//   static const ChannelLogger log = Log::From("comms");      log.Warn("No answer from", host);
class ChannelLogger {
 public:
  explicit ChannelLogger(std::string name) : channel(std::move(name)) {}
  template <class... P> void Debug(const P&... pieces) const { Logger::DebugCh(channel, pieces...); }
  template <class... P> void Info(const P&... pieces) const { Logger::InfoCh(channel, pieces...); }
  template <class... P> void Warn(const P&... pieces) const { Logger::WarnCh(channel, pieces...); }
  template <class... P> void Error(ErrorCode code, const P&... pieces) const {
    Logger::ErrorCh(channel, code.Code, pieces...);
  }
  // The collector gets to see a warning that has a code.
  template <class... P> void Warn(ErrorCode code, const P&... pieces) const {
    Warn(code, std::exception_ptr(), pieces...);
  }
  template <class... P> void Warn(ErrorCode code, const std::exception_ptr& exception, const P&... pieces) const {
    Logger::Write(LogLevel::Warn, channel, code.Code, exception, {TextPiece(pieces)...});
  }

 private:
  std::string channel;
};

struct Log {
  static ChannelLogger From(std::string channel) { return ChannelLogger(std::move(channel)); }
  // the class names the channel
  template <class T> static ChannelLogger From() { return ChannelLogger(ShortName(KeyOf<T>())); }
};

using ILogger = ChannelLogger;
using IErrorCode = ErrorCode;

}  // namespace core
