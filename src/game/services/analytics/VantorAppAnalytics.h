#pragma once
#include "data/ConfigHandle.h"
#include "game/services/analytics/DynamicEvent.h"
#include "model/config.fwd.h"

namespace lumaro {

class Analytics;
class AnalyticsLoggerManager;
class DeviceSettings;

// The game's entry point for analytics events. It exists from the app's start; an event that is tracked between two
// sessions waits for the next one.
//   appAnalytics->TrackEvent(DynamicEvent("social.copy_tag").Add("copy_source", "profile"));
class VantorAppAnalytics final : public Object {
 public:
  static std::string AppId();  // "merrow.prod.android"

  bool Enabled() const;  // asked before an event that is costly to make
  void TrackEvent(AnalyticEvent event);
  void TrackEvent(std::string eventType, Ptr<v2::AnalyticsEventAttributesTO> attributes);
  void Flush();

  static std::string GetLanguage();    // "en"
  static std::string GetLanguageID();  // the platform's, else the system language's: "en", "zh-tw"
  static std::string GetRegion();      // "GB"
  static void PopulateDeviceInfo(v2::AnalyticsEventSessionStartTO& sessionStart);

  void OnInjected() override;

 private:
  Inject<Analytics> analytics;
  Inject<AnalyticsLoggerManager> loggerManager;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<DeviceSettings> deviceSettings;
};

}  // namespace lumaro
