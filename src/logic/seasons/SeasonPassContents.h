#pragma once
#include "logic/rewards/RewardTemplateExtensions.h"

namespace lumaro::logic {

class IRewardSystem;
class SeasonCmds;
class UserSeasons;

// What the pass of the current season still has for this player. Screens that sell the pass show it, so that they
// promise no song that the player owns.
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

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<SeasonCmds> seasonCmds;
  Inject<UserSeasons> seasons;
};

}  // namespace lumaro::logic
