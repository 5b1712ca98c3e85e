#pragma once
#include "logic/analytics/IVexorAnalytics.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class IVexorTime;
class VexorPlayerData;

// Stamps what the rules count with session and time, and hands it to whoever listens to the rules' events.
// The server counts; a phone runs the same commands and keeps quiet, unless it is a developer's.
class VexorAnalyticsAsEvents final : public Object, public IVexorAnalytics {
 public:
  void OnInjected() override;
  void Track(Ref<VexorAnalyticEvent> event) override;

 private:
  Inject<IVexorEventDispatcher> events;
  Inject<IVexorTime> time;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
