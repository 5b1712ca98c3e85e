#pragma once
#include "data/ConfigHandle.h"
#include "game/services/analytics/DynamicEvent.h"
#include "model/config.fwd.h"

namespace lumaro {

class Analytics;
class AnalyticsLoggerManager;
class DeviceSettings;

// The game's one door for what it wants counted. It is there from the app's start; what is tracked between sessions
// waits for the next.
//   appAnalytics->TrackEvent(DynamicEvent("social.copy_tag").Add("copy_source", "profile"));
class VantorAppAnalytics final : public Object {
 public:
  static std::string AppId();  // "merrow.prod.android"

  bool Enabled() const;  // asked before an event that is costly to make
  void TrackEvent(AnalyticEvent event);
  void TrackEvent(std::string eventType, Ptr<v2::AnalyticsEventAttributesTO> attributes);
  void Flush();

  static void PopulateDeviceInfo(v2::AnalyticsEventSessionStartTO& sessionStart);

  void OnInjected() override;

 private:
  Inject<Analytics> analytics;
  Inject<AnalyticsLoggerManager> loggerManager;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<DeviceSettings> deviceSettings;
};

}  // namespace lumaro
