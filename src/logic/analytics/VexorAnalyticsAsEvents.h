#pragma once
#include "logic/analytics/IVexorAnalytics.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class IVexorTime;
class VexorPlayerData;

// Adds session and time to the analytics events of the rules, and dispatches them as logic events.
// It is enabled on the server. On a client it is disabled, except for developers, because the server runs the same
// commands.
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
