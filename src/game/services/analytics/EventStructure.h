#pragma once
#include "game/services/analytics/DynamicEvent.h"
#include "model/analytics.model.v3.fwd.h"

namespace lumaro {

namespace v3 = kestrun::analytics::model::v3;

inline constexpr const char* kAnalyticsChannel = "Analytics";

// An event record of either event model. Copies share the record.
class EventStructure {
 public:
  template <class T> EventStructure(const Ptr<T>& event) : record(event.Get()) {}
  EventStructure(const DynamicEvent& event) : EventStructure(AnalyticEvent(event)) {}

  // Returns the record's event_type in model v2, and the name of its type in model v3. Empty for any other record.
  std::string GetEventName() const;
  template <class T> T* Is() const { return As<T>(record.get()); }  // null if it has another type
  const ProtoItem& Record() const { return *record; }

 private:
  Ptr<ProtoItem> record;
};

// The data that an event model adds to each event: ids, the time, and the session.
class IEventContext {
 public:
  virtual ~IEventContext() = default;
  virtual bool CanSend() const = 0;                                 // true if there is a session
  virtual void ProcessParameters(const EventStructure& event) = 0;  // ignores events of another model
};

}  // namespace lumaro
