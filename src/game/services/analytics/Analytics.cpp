#include "game/services/analytics/Analytics.h"

#include "game/services/analytics/AnalyticsLoggerManager.h"

namespace lumaro {

Analytics::Analytics(Ref<IEventContext> eventContext, Ref<IAnalyticsLogger> mainLogger,
                     Ref<IAnalyticsLogger> debugLogger)
    : DebugLogger(std::move(debugLogger)), context(std::move(eventContext)), logger(std::move(mainLogger)) {
  if (!context) throw InvalidOperationError("context is missing");
  if (!logger) throw InvalidOperationError("Logger manager is missing");
}

void Analytics::TrackEvent(EventStructure event) {
  if (!Enabled) return;
  if (event.GetEventName().empty()) {
    Logger::WarnCh(kAnalyticsChannel, "Trying to track an event with no names, ignoring");
    return;
  }
  queue.push_back(std::move(event));
  TryLogEvents();
}

void Analytics::Flush() {
  if (!Enabled) return;
  TryLogEvents();
  if (DebugLogger) DebugLogger->Flush();
  logger->Flush();
}

void Analytics::Start() {
  if (auto* managed = dynamic_cast<IManagedAnalyticsLogger*>(logger.get())) managed->Start();
}

void Analytics::Stop() {
  if (auto* managed = dynamic_cast<IManagedAnalyticsLogger*>(logger.get())) managed->Stop();
}

void Analytics::SetIsPaused(bool paused) {
  isPaused = paused;
  TryLogEvents();
}

void Analytics::TryLogEvents() {
  while (!queue.empty() && !isPaused && context->CanSend()) {
    const EventStructure event = std::move(queue.front());
    queue.pop_front();
    context->ProcessParameters(event);
    if (DebugLogger) DebugLogger->LogEvent(event);
    logger->LogEvent(event);
  }
}

}  // namespace lumaro
