#pragma once
#include "game/services/analytics/AnalyticsLoggerManager.h"

namespace lumaro {

// Writes every complete event to the log, as JSON.
class JsonDebugLogger final : public Object, public IAnalyticsLogger {
 public:
  void LogEvent(const EventStructure& sendEvent) override;
};

// Writes each model-v2 event to the log as one short line: "ad.offer: ad_type: Rewarded, level: 3, ".
class CompactDebugLogger final : public Object, public IAnalyticsLogger {
 public:
  void LogEvent(const EventStructure& sendEvent) override;
  static std::string LineOf(const v2::AnalyticsEventBaseTO& event);
};

}  // namespace lumaro
