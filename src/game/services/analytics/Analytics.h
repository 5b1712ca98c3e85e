#pragma once
#include <deque>

#include "game/services/analytics/DynamicEvent.h"

namespace lumaro {

class AnalyticContext;
class AnalyticsLoggerManager;

// Holds events back while it is paused or there is no session. They are stamped as they leave, and go to the loggers in
// order.
class Analytics final : public Object {
 public:
  void TrackEvent(AnalyticEvent event);
  void Flush();  // and the loggers send what they have collected

  bool IsPaused() const { return isPaused; }
  void SetIsPaused(bool paused);
  bool Enabled = true;  // false: new events are dropped

 private:
  void TryLogEvents();

  Inject<AnalyticContext> context;
  Inject<AnalyticsLoggerManager> logger;
  std::deque<AnalyticEvent> queue;
  bool isPaused = false;
};

}  // namespace lumaro
