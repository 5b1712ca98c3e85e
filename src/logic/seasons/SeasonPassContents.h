#pragma once
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {

class CosmeticRewardsSystem;
class IRewardSystem;
class SeasonCmds;

// What the current season still has for this player. Screens that sell the pass show it, so that they promise no more
// songs and cosmetics than the player can still win.
class SeasonPassContents final : public Object {
 public:
  struct LevelReward {
    int LevelIndex = 0;
    Ptr<config::BaseRewardTemplate> Reward;
  };

  std::vector<config::BeatmapTemplate*> Songs();         // the season's songs that the player does not own
  int NumSongs();                                        // the pass gives so many of them
  std::vector<LevelReward> Rewards();                    // of the levels before the bonus levels
  std::vector<RewardTemplateWrapper> CollatedRewards();  // equal rewards have one entry
  // Returns what the player gets if these levels are claimed one after the other; null for a level without a reward.
  // When the season's songs have run out, something else replaces them.
  std::vector<Ptr<config::BaseRewardTemplate>> FindWhatIsGiven(
      const std::vector<UserSeasons::LevelRewardPointer>& levels);

 private:
  Inject<GameConfig> gameConfig;
  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<IRewardSystem> rewardSystem;
  Inject<SeasonCmds> seasonCmds;
  Inject<UserSeasons> seasons;
};

}  // namespace lumaro::logic
