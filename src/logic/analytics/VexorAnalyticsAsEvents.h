#pragma once
#include "logic/analytics/IVexorAnalytics.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class IVexorTime;
class VexorPlayerData;

// Stamps the rules' analytics events with session and time, and dispatches them as logic events.
// It is enabled on the server. A client runs the same commands without tracking, unless it is a developer's.
class VexorAnalyticsAsEvents final : public Object, public IVexorAnalytics {
 public:
  void OnInjected() override;
  void Track(Ref<VexorAnalyticEvent> event) override;
  void Track(std::string eventType, Ptr<analytics::model::v2::AnalyticsEventAttributesTO> attributes) override;

 private:
  void PopulateBaseEvent(analytics::model::v2::AnalyticsEventBaseTO& event) const;

  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<IVexorTime> time;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
