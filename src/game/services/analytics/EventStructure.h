#pragma once
#include "game/services/analytics/DynamicEvent.h"
#include "model/analytics.model.v3.fwd.h"

namespace lumaro {

namespace v3 = kestrun::analytics::model::v3;

inline constexpr const char* kAnalyticsChannel = "Analytics";

// An event record of either model, as the front and the loggers pass it on. Copies share the record.
class EventStructure {
 public:
  template <class T> EventStructure(const Ptr<T>& event) : record(event.Get()) {}
  EventStructure(const DynamicEvent& event) : EventStructure(AnalyticEvent(event)) {}

  // In model v2 the record's event_type, in model v3 the name of its type. Empty for any other record.
  std::string GetEventName() const;
  template <class T> T* Is() const { return As<T>(record.get()); }  // none: it is of another type or model
  const ProtoItem& Record() const { return *record; }

 private:
  Ptr<ProtoItem> record;
};

// What a model adds to each of its events: ids, the time, and the session.
class IEventContext {
 public:
  virtual ~IEventContext() = default;
  virtual bool CanSend() const = 0;                                 // there is a session
  virtual void ProcessParameters(const EventStructure& event) = 0;  // leaves an event of another model as it is
};

}  // namespace lumaro
