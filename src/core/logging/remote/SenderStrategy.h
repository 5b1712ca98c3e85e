#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "core/logging/LogEntry.h"
#include "core/time/TimeSpan.h"

namespace core {

// Decides which log lines go to the collector, and which of them count as repetitions.
class ILogStrategy {
 public:
  virtual ~ILogStrategy() = default;
  virtual bool ShouldSendLog(const LogEntry& message) = 0;
  virtual bool IsLogMessageDuplicate(const LogEntry& previousMessage, const LogEntry& incomingMessage) {
    return incomingMessage.IsDuplicateOf(previousMessage);
  }
};

// Sends lines with a high level, and lines with an error code.
class DefaultSenderStrategy final : public ILogStrategy {
 public:
  LogLevel MinErrorLevel = LogLevel::Error;
  int MinErrorCode = 1;  // -1: a code alone does not suffice

  void SetChannelMinSendLevel(const std::string& channel, LogLevel minSendLevel) {
    levelForChannel[channel] = minSendLevel;
  }
  bool ShouldSendLog(const LogEntry& message) override;

 private:
  std::unordered_map<std::string, LogLevel> levelForChannel;
};

// Limits how many lines another strategy sends in a period. A period begins with its first line.
class ThrottleStrategy final : public ILogStrategy {
 public:
  TimeSpan ThrottlePeriod = TimeSpan::FromSeconds(60);
  int ThrottleAbove = 60;  // below 1: no limit

  explicit ThrottleStrategy(std::unique_ptr<ILogStrategy> strategy, std::function<DateTime()> clock = {});
  bool ShouldSendLog(const LogEntry& message) override {
    return delegateStrategy->ShouldSendLog(message) && !ShouldThrottle();
  }
  bool IsLogMessageDuplicate(const LogEntry& previousMessage, const LogEntry& incomingMessage) override {
    return delegateStrategy->IsLogMessageDuplicate(previousMessage, incomingMessage);
  }

 private:
  bool ShouldThrottle();
  std::unique_ptr<ILogStrategy> delegateStrategy;
  std::function<DateTime()> getTime;
  DateTime nextPeriod;
  int counter = 0;
};

}  // namespace core
