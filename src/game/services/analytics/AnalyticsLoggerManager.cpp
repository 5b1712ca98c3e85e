#include "game/services/analytics/AnalyticsLoggerManager.h"

namespace lumaro {

// A copy of the list, because a logger may remove itself.
static void TellEach(std::vector<Ref<IAnalyticsLogger>> loggers, const auto& tell) {
  for (const Ref<IAnalyticsLogger>& logger : loggers) {
    try {
      if (logger) tell(*logger);
    } catch (const std::exception& failure) {
      Logger::DebugCh(kAnalyticsChannel, "A logger has failed:", failure.what());
    }
  }
}

bool AnalyticsLoggerManager::RemoveLogger(const Ref<IAnalyticsLogger>& logger) {
  const auto found = std::ranges::find(loggers, logger);
  if (found == loggers.end()) return false;
  loggers.erase(found);
  return true;
}

void AnalyticsLoggerManager::LogEvent(const EventStructure& sendEvent) {
  TellEach(loggers, [&](IAnalyticsLogger& logger) { logger.LogEvent(sendEvent); });
}

void AnalyticsLoggerManager::Flush() {
  TellEach(loggers, [](IAnalyticsLogger& logger) { logger.Flush(); });
}

}  // namespace lumaro
