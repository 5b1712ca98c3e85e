#pragma once
#include "logic/platform/VexorResult.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {

class FrontendStateData;
class IRewardSystem;
class ShopSystem;
class UserRandoms;

// Gives a new player the first songs and coins, without a reward screen.
class InitNewAccountCmd final : public Object {
 public:
  VexorResult PopulateAsNew(const commands::StartVexorSessionRequest& request);

 private:
  Inject<FrontendStateData> frontEnd;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<ShopSystem> shop;
  Inject<UserRandoms> userRandom;
};

}  // namespace lumaro::logic
