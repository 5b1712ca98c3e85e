#pragma once
#include "data/Ptr.h"
#include "model/config.fwd.h"

namespace lumaro {

struct RewardSegmentData {
  Ptr<config::BaseRewardTemplate> Reward;  // none: the set has too little to fill the wheel
  int Tier = 0;                            // 0: won only once; then the repeatable ones, as configured
};

// Which prize stands where on a wheel, clockwise. The rarest are placed first, and those of one tier evenly all around.
// The same seed gives the same wheel.
std::vector<RewardSegmentData> LayOutWheel(const config::TieredGachaRewardsSet& rewards, int numSegments, int seed);

}  // namespace lumaro
