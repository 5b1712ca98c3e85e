#pragma once
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

class EngineFactory;
class ScreenManager;

// What the events say about a reward beside showing it.
class RewardDetails final : public Object {
 public:
  bool TryShowPreview(const config::BaseRewardTemplate* reward);  // of a track skin; false: it is another reward
  // Tells the player that they own the original already, and what they get instead.
  Task<> ShowReplacement(Ptr<config::BaseRewardTemplate> original, Ptr<config::BaseRewardTemplate> replacement);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
