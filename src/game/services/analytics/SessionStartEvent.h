#pragma once
#include "game/services/analytics/DynamicEvent.h"

// Fills the event for a session's start: the device, the attribution, and the player's A/B test groups.
namespace lumaro::AnalyticsEventSessionStartExtensions {

inline constexpr const char* Event_SessionStart = "session.start";

void SetDevice(v2::AnalyticsEventSessionStartTO& sessionStart, std::string locale, std::string country_code,
               std::string lang);
// If the platform does not answer within five seconds, tracking counts as limited.
Task<> SetAttribution(Ptr<v2::AnalyticsEventSessionStartTO> sessionStart, std::string provider, std::string id);
// Reads the player's test groups in a version such as "1234+tutorial=b;price=c".
std::vector<Ptr<v2::AnalyticsTestGroupTO>> GetTestingGroups(std::string_view configVersion);
void AddTesting(v2::AnalyticsEventSessionStartTO& sessionStart, std::string_view configVersion);

}  // namespace lumaro::AnalyticsEventSessionStartExtensions
