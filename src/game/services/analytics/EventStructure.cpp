#include "game/services/analytics/EventStructure.h"

#include "model/analytics.model.v2.h"
#include "model/analytics.model.v3.h"

namespace lumaro {

std::string EventStructure::GetEventName() const {
  if (const auto* event = Is<v2::AnalyticsEventBaseTO>()) return event->event_type;
  if (const auto* event = Is<v3::AnalyticsEventBaseTO>()) return std::string(event->Type().ShortName());
  return {};
}

}  // namespace lumaro
