#pragma once
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

// The rewards of a season, collated for the screens that advertise it. Bonus levels stand in a list of their own and
// in no other.
struct SeasonRewardInfo {
  using Rewards = std::vector<RewardTemplateWrapper>;
  using Templates = std::vector<config::BaseRewardTemplate*>;

  Templates AllRewards, PremiumRewards, BonusRewards;
  Rewards AllRewardsCollated, PremiumRewardsCollated;
  BeatmapUsageData PremiumBeatmapsRewarded;
  std::vector<liveopsemojiconfig::LiveOpsEmojiTemplate*> EmojisRewarded;
  std::vector<config::CallingCardTemplate*> CallingCardsRewarded;

  // `orRewardTemplates` are listed after the rewards of the levels.
  static SeasonRewardInfo Create(const vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate& season,
                                 const Templates& orRewardTemplates = {});
};

}  // namespace lumaro::logic
