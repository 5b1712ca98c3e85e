#pragma once
#include <deque>

#include "game/services/analytics/EventStructure.h"

namespace lumaro {

class IAnalyticsLogger;

// The front of one event model. It holds events back while it is paused or its context has no session. They are
// stamped as they leave, and reach the loggers in the order of tracking.
class Analytics final : public Object {
 public:
  Analytics(Ref<IEventContext> eventContext, Ref<IAnalyticsLogger> mainLogger, Ref<IAnalyticsLogger> debugLogger = {});

  void TrackEvent(EventStructure event);
  void Flush();  // also has the loggers send what they have collected
  // These start and stop the main logger, if it is an IManagedAnalyticsLogger.
  void Start();
  void Stop();

  bool IsPaused() const { return isPaused; }
  void SetIsPaused(bool paused);

  bool Enabled = true;                // false: new events are dropped
  Ref<IAnalyticsLogger> DebugLogger;  // may be missing; gets each event before the main logger

 private:
  void TryLogEvents();

  const Ref<IEventContext> context;
  const Ref<IAnalyticsLogger> logger;
  std::deque<EventStructure> queue;
  bool isPaused = false;
};

}  // namespace lumaro
