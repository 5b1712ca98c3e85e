#pragma once
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/AnalyticsLoggerManager.h"

namespace lumaro {

// Bind this as IAnalytics in a game that sends no events.
class DebugAnalytics final : public Object, public IAnalytics {
 public:
  void TrackEvent(EventStructure) override {}
};

// Use this logger to create an Analytics that prepares events but writes them nowhere.
class DebugValidationLogger final : public Object, public IAnalyticsLogger {
 public:
  void LogEvent(const EventStructure&) override {}
};

}  // namespace lumaro
