#pragma once
#include "model/config/game.fwd.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
}
class CommsBootstrap;
class GameLogging;
class VexorToRpcExecuter;

// Adds the player, the configuration and the server to all records that the game sends to the log collector. It updates
// these values at the start of each session.
class GameSessionLoggingUpdater final : public Object {
 public:
  void OnInjected() override;

 private:
  Inject<GameLogging> gameLogging;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<CommsBootstrap> commsBootstrap;
  Inject<VexorToRpcExecuter> rpcExecuter;
};

}  // namespace lumaro
