#pragma once
#include <map>

#include "model/config/game.fwd.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
}
class AppsFlyerEventListener;

// Starts the attribution service for the session's player. After that, the service sends its reports to the listener.
class AppsFlyerSetup final : public Object, public IDiInitializedHandler {
 public:
  static void InitSdk(AppsFlyerEventListener& eventListener);
  // The service uses the push token to detect that the app was uninstalled.
  static void SendToken(const std::string& token);
  void OnDiInitialized() override;

 private:
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<config::GameConfig> gameConfig;
  Inject<AppsFlyerEventListener> appsFlyerEventListener;
};

struct AppsFlyerEvents {
  static void SendEvent(const std::string& eventName, const std::map<std::string, std::string>& eventValues);
};

}  // namespace lumaro
