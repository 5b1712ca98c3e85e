#pragma once
#include "game/services/attribution/AppAttributionData.h"

namespace lumaro {

// Receives the reports of the attribution service, and dispatches each as an AppAttributionEvent.
class AppsFlyerEventListener final : public Object {
 public:
  void onConversionDataSuccess(const std::string& conversionData);
  void onAppOpenAttribution(const std::string& attributionData);
  void onDeepLinking(const std::string& response);  // {"status": "FOUND", "deepLink": {...}}

 private:
  Inject<Signal<AppAttributionEvent>> attribution;
};

}  // namespace lumaro
