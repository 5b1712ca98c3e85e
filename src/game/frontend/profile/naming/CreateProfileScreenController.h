#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class ScreenManager;
class VantorAppAnalytics;

// Lets a new player choose their first name.
class CreateProfileScreenController final : public Object {
 public:
  Task<> ShowCoroutine();
  void End() { active = false; }  // called when the screen has closed
  bool Active() const { return active; }
  // `successCallback` receives false if the server rejects the name.
  void ProfileSetupComplete(const std::string& username, Callback<bool> successCallback);

 private:
  void ReportName();

  Inject<ScreenManager> screenManager;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<VantorAppAnalytics> appAnalytics;

  bool active = false;
};

}  // namespace lumaro
