#pragma once
#include "game/services/analytics/EventStructure.h"

namespace lumaro {

// Receives events that have their context.
class IAnalyticsLogger {
 public:
  virtual ~IAnalyticsLogger() = default;
  virtual void LogEvent(const EventStructure& sendEvent) = 0;
  virtual void Flush() {}
};

// A logger that works in the background between Start and Stop.
class IManagedAnalyticsLogger {
 public:
  virtual ~IManagedAnalyticsLogger() = default;
  virtual void Start() = 0;
  virtual void Stop() = 0;
};

// Passes each event to all loggers, in the order in which they were added. If a logger throws, the others still receive
// the event.
class AnalyticsLoggerManager final : public Object, public IAnalyticsLogger {
 public:
  void AddLogger(Ref<IAnalyticsLogger> logger) { loggers.push_back(std::move(logger)); }
  bool RemoveLogger(const Ref<IAnalyticsLogger>& logger);  // returns whether the logger was in the list

  // Creates a TLogger and calls its Init(settings). If there is one already, it warns and returns that one.
  template <class TLogger, class TSettings>
  TLogger& AddLogger(const TSettings& settings) {
    if (TLogger* present = FindLogger<TLogger>()) {
      Logger::WarnCh(
          kAnalyticsChannel,
          Concat("Unable to add analytics logger of type ", FullName(KeyOf<TLogger>()), " as one already exists."));
      return *present;
    }
    const Ref<TLogger> created = New<TLogger>();
    created->Init(settings);
    AddLogger(created);
    return *created;
  }

  // Returns the first logger of exactly this class, or null.
  template <class TLogger>
  TLogger* FindLogger() const {
    for (const Ref<IAnalyticsLogger>& each : loggers)
      if (IAnalyticsLogger* logger = each.get(); logger && typeid(*logger) == typeid(TLogger))
        return static_cast<TLogger*>(logger);
    return nullptr;
  }

  void LogEvent(const EventStructure& sendEvent) override;
  void Flush() override;

 private:
  std::vector<Ref<IAnalyticsLogger>> loggers;
};

}  // namespace lumaro
