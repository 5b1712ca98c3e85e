#include "core/logging/remote/SenderStrategy.h"

#include "core/objects/Error.h"
#include "core/time/Clock.h"

namespace core {

bool DefaultSenderStrategy::ShouldSendLog(const LogEntry& message) {
  auto ofChannel = levelForChannel.find(message.channel);
  LogLevel minimum = ofChannel == levelForChannel.end() ? MinErrorLevel : ofChannel->second;
  return message.level >= minimum || (MinErrorCode != -1 && message.errorCode >= MinErrorCode);
}

ThrottleStrategy::ThrottleStrategy(std::unique_ptr<ILogStrategy> strategy, std::function<DateTime()> clock)
    : delegateStrategy(std::move(strategy)), getTime(clock ? std::move(clock) : &SystemClock::Read) {
  if (!delegateStrategy) throw MissingArgumentError("Delegate logstrategy expect");
}

bool ThrottleStrategy::ShouldThrottle() {
  if (ThrottleAbove < 1) return false;
  // The device's clock can be set back.
  if (DateTime now = getTime(); now > nextPeriod || now < nextPeriod - ThrottlePeriod) {
    counter = 0;
    nextPeriod = now + ThrottlePeriod;
  }
  return ++counter > ThrottleAbove;
}

}  // namespace core
