#pragma once
#include "game/services/attribution/AppAttributionData.h"
#include "model/config/game.fwd.h"

namespace lumaro {

namespace logic {
class UserAttributionProfile;
class VexorLegacyClient;
}  // namespace logic

// Stores the campaign, creative and ad set that brought the player to the game in the profile, whenever they change.
class GameAttributionManager final : public Object {
 public:
  std::string ToString() const;
  void OnInjected() override;

 private:
  void OnAttributionReceived(const AppAttributionReceivedEvent& event);
  void ProcessAttribution();
  void Record(const AppAttributionData& entry);

  Inject<Signal<AppAttributionReceivedEvent>> appAttributionReceived;
  Inject<AppAttributionManager> appAttributionManager;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<logic::UserAttributionProfile> userAttributionProfile;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
