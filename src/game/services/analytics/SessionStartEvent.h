#pragma once
#include "game/services/analytics/DynamicEvent.h"

// Fills the session-start record of the login: the device, the attribution, and the player's A/B test groups.
namespace lumaro::AnalyticsEventSessionStartExtensions {

inline constexpr const char* Event_SessionStart = "session.start";

void SetDevice(v2::AnalyticsEventSessionStartTO& sessionStart, std::string locale, std::string country_code,
               std::string lang);
// Tracking counts as limited unless the platform says otherwise within five seconds.
Task<> SetAttribution(Ptr<v2::AnalyticsEventSessionStartTO> sessionStart, std::string provider, std::string id);
// "1234+tutorial=b;price=c"
void AddTesting(v2::AnalyticsEventSessionStartTO& sessionStart, std::string_view configVersion);

}  // namespace lumaro::AnalyticsEventSessionStartExtensions
