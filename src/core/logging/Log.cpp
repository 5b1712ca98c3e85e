#include "core/logging/Log.h"

#include "core/logging/LoggerFactories.h"
#include "core/objects/Static.h"

namespace core {

static Static<std::shared_ptr<ILoggerFactory>> installedFactory;

void Log::Init(std::shared_ptr<ILoggerFactory> loggerFactory) { *installedFactory = std::move(loggerFactory); }

ChannelLogger Log::From(std::string channel) {
  if (*installedFactory) return ChannelLogger((*installedFactory)->CreateLogger(std::move(channel)));
  return ChannelLogger(Logging::ConsoleLoggerFactory().CreateLogger(std::move(channel)));
}

}  // namespace core
