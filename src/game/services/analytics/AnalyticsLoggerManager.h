#pragma once
#include "game/services/analytics/DynamicEvent.h"

namespace lumaro {

// Where events go once they are stamped.
class IAnalyticsLogger {
 public:
  virtual ~IAnalyticsLogger() = default;
  virtual void LogEvent(const AnalyticEvent& sendEvent) = 0;
  virtual void Flush() {}
};

// Gives each event to all loggers, in the order in which they were added. One that fails hinders neither the others nor
// the game.
class AnalyticsLoggerManager final : public Object, public IAnalyticsLogger {
 public:
  void AddLogger(Ref<IAnalyticsLogger> logger) { loggers.push_back(std::move(logger)); }
  bool RemoveLogger(const Ref<IAnalyticsLogger>& logger);  // whether it was there
  void LogEvent(const AnalyticEvent& sendEvent) override;
  void Flush() override;

 private:
  std::vector<Ref<IAnalyticsLogger>> loggers;
};

// For developers: every event as a line of the log.
class JsonDebugLogger final : public Object, public IAnalyticsLogger {
 public:
  void LogEvent(const AnalyticEvent& sendEvent) override;
};

}  // namespace lumaro
