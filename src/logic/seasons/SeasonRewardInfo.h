#pragma once
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

// What a season has to offer, for those who advertise it. Its bonus levels are left out: hardly anybody reaches them.
struct SeasonRewardInfo {
  using Rewards = std::vector<RewardTemplateWrapper>;
  Rewards AllRewardsCollated, PremiumRewardsCollated;
  BeatmapUsageData PremiumBeatmapsRewarded;
  std::vector<std::uint32_t> EmojisRewarded, CallingCardsRewarded;

  static SeasonRewardInfo Create(const vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate& season);
};

}  // namespace lumaro::logic
