#include "game/services/analytics/VantorAppAnalytics.h"

#include "engine/platform/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "game/config/DeviceSettings.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "game/services/analytics/SessionStartEvent.h"
#include "model/analytics.model.v2.h"
#include "model/config/analytics.h"
#include "model/config/game.h"

namespace lumaro {

std::string VantorAppAnalytics::AppId() { return Concat("merrow.", AppConfig::EndPointName(), ".android"); }

void VantorAppAnalytics::OnInjected() {
  if (const auto& settings = gameConfig->Data().Analytics) analytics->Enabled = settings->enabled;
  if (deviceSettings->PrintAnalyticJSON.Value()) loggerManager->AddLogger(New<JsonDebugLogger>());
}

bool VantorAppAnalytics::Enabled() const { return analytics->Enabled; }
void VantorAppAnalytics::TrackEvent(AnalyticEvent event) { analytics->TrackEvent(std::move(event)); }
void VantorAppAnalytics::Flush() { analytics->Flush(); }

void VantorAppAnalytics::TrackEvent(std::string eventType, Ptr<v2::AnalyticsEventAttributesTO> attributes) {
  auto event = New<v2::AnalyticsEventStaticTO>();
  event->event_type = std::move(eventType);
  event->attributes = std::move(attributes);
  TrackEvent(event);
}

void VantorAppAnalytics::PopulateDeviceInfo(v2::AnalyticsEventSessionStartTO& sessionStart) {
  Locale& locale = *PlatformServices::Current().locale;
  const std::string language = locale.Language(), languageId = locale.LanguageId();
  AnalyticsEventSessionStartExtensions::SetDevice(
      sessionStart, languageId.empty() ? language : languageId, locale.Region(), language);
}

}  // namespace lumaro
