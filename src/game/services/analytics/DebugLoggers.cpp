#include "game/services/analytics/DebugLoggers.h"

#include "core/time/LocalTimeZone.h"
#include "data/DrovikJson.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

void JsonDebugLogger::LogEvent(const EventStructure& sendEvent) {
  Logger::DebugCh(kAnalyticsChannel, "Message: ", sendEvent.GetEventName(), DrovikJson::Serialize(sendEvent.Record()));
}

static std::string WithTwoDecimalsAtMost(double value) {
  return Concat(static_cast<float>(std::round(static_cast<double>(static_cast<float>(value)) * 100) / 100));
}

static std::string CompactTextOf(const v2::AnalyticsAttributeTO& attribute) {
  switch (attribute.attributeType) {
    case v2::AnalyticAttributeType::String: return attribute.attributeValue;
    case v2::AnalyticAttributeType::Int: return Concat(attribute.attributeIntValue);
    case v2::AnalyticAttributeType::Float: return WithTwoDecimalsAtMost(attribute.attributeFloatValue);
    case v2::AnalyticAttributeType::Long:
      return WithTwoDecimalsAtMost(static_cast<double>(attribute.attributeLongValue));
    case v2::AnalyticAttributeType::Double: return WithTwoDecimalsAtMost(attribute.attributeDoubleValue);
    case v2::AnalyticAttributeType::Bool: return Concat(attribute.attributeBoolValue);
    default: return {};
  }
}

static std::string LocalTimeOfDay(DateTime time) {
  const TimeSpan sinceMidnight = LocalTimeZone::Device().ToLocalTime(time).TimeOfDay();
  return Concat(sinceMidnight.Hours(), sinceMidnight.Minutes() < 10 ? ":0" : ":", sinceMidnight.Minutes());
}

std::string CompactDebugLogger::LineOf(const v2::AnalyticsEventBaseTO& event) {
  std::string line = event.event_type + ": ";
  if (As<const v2::AnalyticsEventSessionStartTO>(&event) && event.session)
    line += Concat("start_time: ", LocalTimeOfDay(event.session->start_time()), ",number: ", event.session->number);
  if (const auto* dynamic = As<const v2::AnalyticsEventDynamicTO>(&event))
    for (const v2::AnalyticsAttributeTO& attribute : dynamic->attributes)
      line += Concat(attribute.attributeKey, ": ", CompactTextOf(attribute), ", ");
  return line;
}

void CompactDebugLogger::LogEvent(const EventStructure& sendEvent) {
  if (const auto* event = sendEvent.Is<v2::AnalyticsEventBaseTO>()) Logger::InfoCh(kAnalyticsChannel, LineOf(*event));
}

}  // namespace lumaro
