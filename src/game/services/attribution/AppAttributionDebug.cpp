#include "game/services/attribution/AppAttributionDebug.h"

#include <nlohmann/json.hpp>

namespace lumaro {

void AppAttributionDebug::SendAttribution(
    AppAttribututionEventSource source, const std::optional<std::string>& campaign,
    const std::optional<std::string>& creative, const std::optional<std::string>& adset) {
  auto report = nlohmann::ordered_json::object();
  if (campaign) report[AppAttributionData::CAMPAIGN_DATA_KEY] = *campaign;
  if (creative) report[AppAttributionData::CREATIVE_NAME_DATA_KEY] = *creative;
  if (adset) report[AppAttributionData::ADSET_NAME_DATA_KEY] = *adset;
  SendAttribution(source, report.dump());
}

void AppAttributionDebug::SendAttribution(AppAttribututionEventSource source, const std::string& data) {
  attribution->Dispatch({source, data});
}

}  // namespace lumaro
