#pragma once
#include "game/services/attribution/AppAttributionData.h"

namespace lumaro {

// Creates reports of the attribution service, for tests and developer tools.
class AppAttributionDebug final : public Object {
 public:
  // The report has only the members whose values are given.
  void SendAttribution(AppAttribututionEventSource source, const std::optional<std::string>& campaign,
                       const std::optional<std::string>& creative, const std::optional<std::string>& adset);
  void SendAttribution(AppAttribututionEventSource source, const std::string& data);

 private:
  Inject<Signal<AppAttributionEvent>> attribution;
};

}  // namespace lumaro
