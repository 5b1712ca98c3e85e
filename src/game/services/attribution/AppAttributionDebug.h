#pragma once
#include "game/services/attribution/AppAttributionData.h"

namespace lumaro {

// Makes up reports of the attribution service, for tests and developers' tools.
class AppAttributionDebug final : public Object {
 public:
  // The report has a member only for each value that is given.
  void SendAttribution(AppAttribututionEventSource source, const std::optional<std::string>& campaign,
                       const std::optional<std::string>& creative, const std::optional<std::string>& adset);
  void SendAttribution(AppAttribututionEventSource source, const std::string& data);

 private:
  Inject<Signal<AppAttributionEvent>> attribution;
};

}  // namespace lumaro
