#pragma once
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

class EngineFactory;
class ScreenManager;

// Dialogs that give details about a reward.
class RewardDetails final : public Object {
 public:
  // Shows the preview of a track skin; false: the reward is something else.
  bool TryShowPreview(const config::BaseRewardTemplate* reward);
  // Tells the player that they already own the original, and what they get instead.
  Task<> ShowReplacement(Ptr<config::BaseRewardTemplate> original, Ptr<config::BaseRewardTemplate> replacement);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
