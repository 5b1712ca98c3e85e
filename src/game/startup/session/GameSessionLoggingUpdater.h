#pragma once
#include "model/config.fwd.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
}
class CommsBootstrap;
class GameLogging;
class VexorToRpcExecuter;

// Tells the log shipper at the start of each session who plays, with which configuration and on which server.
// Every record that is shipped afterwards carries these facts.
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
