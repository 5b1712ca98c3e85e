#include "game/services/analytics/Analytics.h"

#include "game/services/analytics/AnalyticContext.h"
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

void Analytics::TrackEvent(AnalyticEvent event) {
  if (!Enabled) return;
  if (event->event_type.empty()) return Logger::WarnCh("Analytics", "Trying to track an event with no names, ignoring");
  queue.push_back(std::move(event));
  TryLogEvents();
}

void Analytics::Flush() {
  if (!Enabled) return;
  TryLogEvents();
  logger->Flush();
}

void Analytics::SetIsPaused(bool paused) {
  isPaused = paused;
  TryLogEvents();
}

void Analytics::TryLogEvents() {
  while (!queue.empty() && !isPaused && context->CanSend()) {
    const AnalyticEvent event = std::move(queue.front());
    queue.pop_front();
    context->Process(*event);
    logger->LogEvent(event);
  }
}

}  // namespace lumaro
