#include "game/services/attribution/AppsFlyerEventListener.h"

#include <nlohmann/json.hpp>

namespace lumaro {

static constexpr auto kDeepLinksChannel = "DeepLinks";

void AppsFlyerEventListener::onConversionDataSuccess(const std::string& conversionData) {
  attribution->Dispatch({AppAttribututionEventSource::ConversionData, conversionData});
}

void AppsFlyerEventListener::onAppOpenAttribution(const std::string& attributionData) {
  attribution->Dispatch({AppAttribututionEventSource::AttributionData, attributionData});
}

void AppsFlyerEventListener::onDeepLinking(const std::string& response) {
  auto notTooDeep = [](int depth, nlohmann::json::parse_event_t, nlohmann::json&) { return depth <= 4; };
  auto read = nlohmann::json::parse(response, notTooDeep, /*allow_exceptions=*/false);
  const bool hasStatus = read.is_object() && read["status"].is_string();
  const std::string status = hasStatus ? read["status"].get<std::string>() : "ERROR";
  Logger::LogCh(kDeepLinksChannel, Concat("onDeepLinking - response = ", response, ", status = ", status));
  if (status != "FOUND") return Logger::LogCh(kDeepLinksChannel, "onDeepLinking, status was 'not found'.");
  nlohmann::json& link = read["deepLink"];
  if (!link.is_object()) return Logger::LogCh(kDeepLinksChannel, "onDeepLinking, no deeplink dictionary.");
  if (!link.contains("click_event"))
    Logger::LogCh(kDeepLinksChannel,
                  "onDeepLinking, deeplink dictionary doesn't contain 'click_event' entry, trying just 'deeplink'");
  const nlohmann::json click = link.value("click_event", nlohmann::json());
  if (!click.is_null() && !click.is_object())
    return Logger::LogCh(
        kDeepLinksChannel, "onDeepLinking, deeplink dictionary has click_event entry but it's not a dictionary.");
  Logger::LogCh(kDeepLinksChannel,
                click.is_object() ? "onDeepLinking, using 'click_event'." : "onDeepLinking, using 'deeplink'.");
  const std::string chosen = (click.is_object() ? click : link).dump();
  Logger::LogCh(kDeepLinksChannel, "onDeepLinking, status was found, creating AppDeepLinkEvent with:", chosen);
  onAppOpenAttribution(chosen);
}

}  // namespace lumaro
