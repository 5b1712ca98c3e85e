#include "core/logging/LoggerFactories.h"

#include <cstdio>

#include "core/logging/ConsoleLogger.h"
#include "core/logging/Secrets.h"
#include "core/objects/Error.h"

namespace core::Logging {

// In one call, because other threads print too.
static void PrintLine(std::string line) {
  HideSecrets(line);
  line += '\n';
  std::fwrite(line.data(), 1, line.size(), stdout);
  std::fflush(stdout);
}

void ConsoleLogger::Write(LogLevel level, ErrorCode code, const std::exception_ptr& exception,
                          std::initializer_list<TextPiece> pieces) const {
  if (!core::ConsoleLogger::Prints(level)) return;
  std::string line;
  if (level == LogLevel::Error) line = Concat("Error ", code.Code, " ", code.Name, " ");
  else if (code.Code != 0) line = Concat(code.Code, " ");
  PrintLine(line + Join(pieces, " "));
  if (exception) PrintLine(Concat(MessageOf(exception), ":\n", StackTraceOf(exception)));
}

std::shared_ptr<ILogger> ConsoleLoggerFactory::CreateLogger(std::string) const {
  static const auto logger = std::make_shared<ConsoleLogger>();
  return logger;
}

void EngineLogger::Init() { Log::Init(std::make_shared<EngineLoggerFactory>()); }

void EngineLogger::Write(LogLevel level, ErrorCode code, const std::exception_ptr& exception,
                         std::initializer_list<TextPiece> pieces) const {
  std::string message;
  for (const TextPiece& piece : pieces) {
    if (&piece != pieces.begin()) message += ' ';
    piece.AppendReadable(message);
  }
  Logger::Write(level, channel, code.Code, exception, {message});
}

std::shared_ptr<ILogger> EngineLoggerFactory::CreateLogger(std::string source) const {
  return std::make_shared<EngineLogger>(std::move(source));
}

}  // namespace core::Logging
