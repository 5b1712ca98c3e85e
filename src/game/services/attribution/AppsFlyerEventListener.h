#pragma once
#include "game/services/attribution/AppAttributionData.h"

namespace lumaro {

// Hears the attribution service, and passes each report on as an AppAttributionEvent.
class AppsFlyerEventListener final : public Object {
 public:
  void onConversionDataSuccess(const std::string& conversionData);
  void onAppOpenAttribution(const std::string& attributionData);
  void onDeepLinking(const std::string& response);  // {"status": "FOUND", "deepLink": {...}}

 private:
  Inject<Signal<AppAttributionEvent>> attribution;
};

}  // namespace lumaro
