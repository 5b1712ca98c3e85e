#pragma once
#include "data/Ptr.h"
#include "model/analytics.model.v2.fwd.h"

namespace lumaro {

namespace logic {
class VexorAnalyticEvent;
}
namespace v2 = kestrun::analytics::model::v2;
using AnalyticEvent = Ptr<v2::AnalyticsEventBaseTO>;

// Creates an event with any attributes. The type of a value determines how the server stores it.
//   appAnalytics->TrackEvent(DynamicEvent("beatmap.preview").Add("beatmap_id", beatmap.id));
class DynamicEvent {
 public:
  explicit DynamicEvent(std::string name);
  explicit DynamicEvent(const logic::VexorAnalyticEvent& described);  // converts an event of the rules

  DynamicEvent& Add(std::string name, std::string_view value);
  DynamicEvent& Add(std::string name, const char* value) { return Add(std::move(name), std::string_view(value)); }
  DynamicEvent& Add(std::string name, bool value);
  DynamicEvent& Add(std::string name, int value);
  DynamicEvent& Add(std::string name, std::int64_t value);
  DynamicEvent& Add(std::string name, std::uint32_t id) { return Add(std::move(name), std::int64_t{id}); }
  DynamicEvent& Add(std::string name, float value);
  DynamicEvent& Add(std::string name, double value);
  DynamicEvent& Add(std::string name, DateTime value);
  DynamicEvent& Add(std::string name, TimeSpan value);

  operator AnalyticEvent() const;

 private:
  v2::AnalyticsAttributeTO& Append(std::string name, v2::AnalyticAttributeType type);

  Ptr<v2::AnalyticsEventDynamicTO> event;
};

}  // namespace lumaro
