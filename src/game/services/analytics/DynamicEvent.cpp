#include "game/services/analytics/DynamicEvent.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

using Kind = v2::AnalyticAttributeType;

DynamicEvent::DynamicEvent(std::string name) : event(New<v2::AnalyticsEventDynamicTO>()) {
  event->event_type = std::move(name);
}

DynamicEvent::DynamicEvent(const logic::VexorAnalyticEvent& described) : DynamicEvent(described.EventType) {
  for (const auto& [name, value] : described.Attributes)
    std::visit([&](const auto& plain) { Add(name, plain); }, value);
}

DynamicEvent::operator AnalyticEvent() const { return event; }

v2::AnalyticsAttributeTO& DynamicEvent::Append(std::string name, Kind type) {
  auto attribute = New<v2::AnalyticsAttributeTO>();
  attribute->attributeKey = std::move(name);
  attribute->attributeType = type;
  event->attributes.Add(attribute);
  return *attribute;
}

DynamicEvent& DynamicEvent::Add(std::string name, std::string_view value) {
  Append(std::move(name), Kind::String).attributeValue = value;
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, bool value) {
  Append(std::move(name), Kind::Bool).attributeBoolValue = value;
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, int value) {
  Append(std::move(name), Kind::Int).attributeIntValue = value;
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, std::int64_t value) {
  Append(std::move(name), Kind::Long).attributeLongValue = value;
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, float value) {
  Append(std::move(name), Kind::Float).attributeFloatValue = value;
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, double value) {
  Append(std::move(name), Kind::Double).attributeDoubleValue = value;
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, DateTime value) {
  Append(std::move(name), Kind::DateTime).set_attributeDateTime(value);
  return *this;
}

DynamicEvent& DynamicEvent::Add(std::string name, TimeSpan value) {
  Append(std::move(name), Kind::Duration).set_attributeDuration(value);
  return *this;
}

}  // namespace lumaro
