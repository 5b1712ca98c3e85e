#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class ScreenManager;

// A new player's first name.
class CreateProfileScreenController final : public Object {
 public:
  Task<> ShowCoroutine();
  // false: the server refuses the name
  void ProfileSetupComplete(const std::string& username, Callback<bool> successCallback);

 private:
  Inject<ScreenManager> screenManager;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
