#pragma once
#include "data/ConfigHandle.h"
#include "game/services/analytics/DynamicEvent.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class Analytics;
class AnalyticsLoggerManager;
class DeveloperSettings;

// Tracks the game's analytics events. It exists from the app's start. An event between two sessions waits for the next
// one.
//   appAnalytics->TrackEvent(DynamicEvent("social.copy_tag").Add("copy_source", "profile"));
class VantorAppAnalytics final : public Object {
 public:
  static std::string AppId();  // such as "merrow.prod.android"

  bool Enabled() const;  // check this before you build an expensive event
  void TrackEvent(AnalyticEvent event);
  void TrackEvent(std::string eventType, Ptr<v2::AnalyticsEventAttributesTO> attributes);
  void Flush();

  static std::string GetLanguage();    // "en"
  static std::string GetLanguageID();  // from the platform, or else from the system language: "en", "zh-tw"
  static std::string GetRegion();      // "GB"
  static void PopulateDeviceInfo(v2::AnalyticsEventSessionStartTO& sessionStart);

  void OnInjected() override;

 private:
  Inject<Analytics> analytics;
  Inject<AnalyticsLoggerManager> loggerManager;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<DeveloperSettings> developerSettings;
};

}  // namespace lumaro
