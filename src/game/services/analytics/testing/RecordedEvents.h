#pragma once
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

// A logger for tests that stores all events.
//   EXPECT_EQ(recorded->Told("ad.offer", {"ad_placement", "ad_type"}), "ContinueGameplay Rewarded");
class RecordedEvents final : public Object, public IAnalyticsLogger {
 public:
  static Ref<RecordedEvents> Of(AnalyticsLoggerManager& loggers) {
    auto recorded = New<RecordedEvents>();
    loggers.AddLogger(recorded);
    return recorded;
  }
  void LogEvent(const EventStructure& sendEvent) override {
    if (auto* event = sendEvent.Is<v2::AnalyticsEventBaseTO>()) events.push_back(event);
  }

  // Returns these attributes of all events with that name, separated by commas.
  std::string Told(std::string_view name, std::initializer_list<std::string_view> keys) const {
    std::string text;
    for (const AnalyticEvent& event : events) {
      if (event->event_type != name) continue;
      if (!text.empty()) text += ",";
      for (std::string_view key : keys)
        for (const auto& attribute : Cast<v2::AnalyticsEventDynamicTO>(event.get())->attributes)
          if (attribute.attributeKey == key) text += Concat(text.empty() ? "" : " ", TextOf(attribute));
    }
    return text;
  }

  std::vector<AnalyticEvent> events;

 private:
  static std::string TextOf(const v2::AnalyticsAttributeTO& attribute) {
    switch (attribute.attributeType) {
      case v2::AnalyticAttributeType::Int: return Concat(attribute.attributeIntValue);
      case v2::AnalyticAttributeType::Long: return Concat(attribute.attributeLongValue);
      case v2::AnalyticAttributeType::Float: return Concat(std::lround(attribute.attributeFloatValue));
      case v2::AnalyticAttributeType::Bool: return attribute.attributeBoolValue ? "yes" : "no";
      default: return attribute.attributeValue;
    }
  }
};

}  // namespace lumaro
