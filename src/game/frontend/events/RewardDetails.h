#pragma once
#include "model/config/game.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

class EngineFactory;
class ScreenManager;

// Dialogs that give details about a reward.
class RewardDetails final : public Object {
 public:
  // Shows the preview of a track skin; false: the reward is something else.
  bool TryShowPreview(const config::BaseRewardTemplate* reward);
  // Tells the player what they get instead of the original. They may own the original already, or not be able to get it
  // yet.
  Task<> ShowReplacement(Ptr<config::BaseRewardTemplate> original, Ptr<config::BaseRewardTemplate> replacement);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
