#pragma once
#include "game/services/attribution/AppAttributionData.h"
#include "model/config.fwd.h"

namespace lumaro {

namespace logic {
class UserAttributionProfile;
class VexorLegacyClient;
}  // namespace logic

// Writes into the player's profile which campaign, creative and ad set brought the player, whenever that is news.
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
