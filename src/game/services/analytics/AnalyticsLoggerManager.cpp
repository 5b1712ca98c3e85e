#include "game/services/analytics/AnalyticsLoggerManager.h"

#include "data/DrovikJson.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

// Takes a copy: a logger may remove itself.
static void TellEach(std::vector<Ref<IAnalyticsLogger>> loggers, const auto& tell) {
  for (const Ref<IAnalyticsLogger>& logger : loggers) {
    try {
      if (logger) tell(*logger);
    } catch (const std::exception& failure) {
      Logger::DebugCh("Analytics", "A logger has failed:", failure.what());
    }
  }
}

bool AnalyticsLoggerManager::RemoveLogger(const Ref<IAnalyticsLogger>& logger) {
  const auto found = std::ranges::find(loggers, logger);
  if (found == loggers.end()) return false;
  loggers.erase(found);
  return true;
}

void AnalyticsLoggerManager::LogEvent(const AnalyticEvent& sendEvent) {
  TellEach(loggers, [&](IAnalyticsLogger& logger) { logger.LogEvent(sendEvent); });
}

void AnalyticsLoggerManager::Flush() {
  TellEach(loggers, [](IAnalyticsLogger& logger) { logger.Flush(); });
}

void JsonDebugLogger::LogEvent(const AnalyticEvent& sendEvent) {
  Logger::DebugCh("Analytics", "Message: ", sendEvent->event_type, DrovikJson::Serialize(*sendEvent));
}

}  // namespace lumaro
