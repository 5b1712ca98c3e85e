#pragma once
#include <deque>

#include "game/services/analytics/EventStructure.h"

namespace lumaro {

class IAnalyticsLogger;

// Receives analytics events.
class IAnalytics {
 public:
  virtual ~IAnalytics() = default;
  virtual void TrackEvent(EventStructure event) = 0;
  // Creates an event of model v2. T is one of its records.
  template <class T> Ptr<T> GetPooledEvent(const std::string& eventName) const {
    auto event = New<T>();
    event->event_type = eventName;
    return event;
  }
};

// Receives the events of one event model. While it is paused, or there is no session, events wait. Each event gets its
// context when it is sent. The loggers receive the events in the order in which they were tracked.
class Analytics final : public Object, public IAnalytics {
 public:
  Analytics(Ref<IEventContext> eventContext, Ref<IAnalyticsLogger> mainLogger, Ref<IAnalyticsLogger> debugLogger = {});

  void TrackEvent(EventStructure event) override;
  void Flush();  // also makes the loggers send their events
  // Start and stop the main logger, if it is an IManagedAnalyticsLogger.
  void Start();
  void Stop();

  bool IsPaused() const { return isPaused; }
  void SetIsPaused(bool paused);

  bool Enabled = true;                // false: new events are ignored
  Ref<IAnalyticsLogger> DebugLogger;  // may be null; receives each event before the main logger

 private:
  void TryLogEvents();

  const Ref<IEventContext> context;
  const Ref<IAnalyticsLogger> logger;
  std::deque<EventStructure> queue;
  bool isPaused = false;
};

}  // namespace lumaro
