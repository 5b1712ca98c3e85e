#include "game/services/analytics/VantorAppAnalytics.h"

#include "engine/app/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/DebugLoggers.h"
#include "game/services/analytics/SessionStartEvent.h"
#include "game/text/LocaleKeysMap.h"
#include "model/analytics.model.v2.h"
#include "model/config/analytics.h"
#include "model/config/game.h"

namespace lumaro {

std::string VantorAppAnalytics::AppId() {
  const DeviceKind device = PlatformServices::Current().device;
  const char* platform = device == DeviceKind::iOS ? ".ios" : device == DeviceKind::Android ? ".android" : ".other";
  return Concat("merrow.", AppConfig::EndPointName(), platform);
}

void VantorAppAnalytics::OnInjected() {
  if (const auto& settings = gameConfig->Data().Analytics) analytics->Enabled = settings->enabled;
  if (developerSettings->PrintAnalyticJSON.Value()) loggerManager->AddLogger(New<JsonDebugLogger>());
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

// If the query fails, logs the error and returns an empty text.
static std::string AskLocale(const char* queryName, std::string (Locale::*query)()) {
  constexpr int kLocaleFailed = 11;
  try {
    return (*PlatformServices::Current().locale.*query)();
  } catch (const std::exception& failure) {
    Logger::Error(kLocaleFailed, Concat("Precise locale failed to ", queryName, ": "), failure.what());
    return {};
  }
}

std::string VantorAppAnalytics::GetLanguage() { return AskLocale("GetLanguage", &Locale::Language); }
std::string VantorAppAnalytics::GetRegion() { return AskLocale("GetRegion", &Locale::Region); }

std::string VantorAppAnalytics::GetLanguageID() {
  const std::string id = AskLocale("GetLanguageID", &Locale::LanguageId);
  return id.empty() ? LocaleKeysMap::GetSystemIso6391Key(/*fallback=*/"") : id;
}

void VantorAppAnalytics::PopulateDeviceInfo(v2::AnalyticsEventSessionStartTO& sessionStart) {
  AnalyticsEventSessionStartExtensions::SetDevice(sessionStart, GetLanguageID(), GetRegion(), GetLanguage());
}

}  // namespace lumaro
