#pragma once
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

// Collects the rewards of a season, for screens that advertise it. The rewards of bonus levels are only in their own
// list.
struct SeasonRewardInfo {
  using Rewards = std::vector<RewardTemplateWrapper>;
  using Templates = std::vector<config::BaseRewardTemplate*>;

  Templates AllRewards, PremiumRewards, BonusRewards;
  Rewards AllRewardsCollated, PremiumRewardsCollated;
  BeatmapUsageData PremiumBeatmapsRewarded;
  std::vector<liveopsemojiconfig::LiveOpsEmojiTemplate*> EmojisRewarded;
  std::vector<config::CallingCardTemplate*> CallingCardsRewarded;

  // `orRewardTemplates` are added after the rewards of the levels.
  static SeasonRewardInfo Create(const vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate& season,
                                 const Templates& orRewardTemplates = {});
};

}  // namespace lumaro::logic
