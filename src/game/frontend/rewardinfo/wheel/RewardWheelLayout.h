#pragma once
#include "data/Ptr.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class TieredGachasSystem;
}

struct RewardSegmentData {
  Ptr<config::BaseRewardTemplate> Reward;  // null: there are too few prizes to fill the wheel
  int Tier = 0;                            // 0: can be won only once; higher tiers are repeatable
};

// Returns the prizes of a wheel in clockwise order. The rarest prizes are placed first, and the prizes of each tier are
// spread evenly. The same seed gives the same order.
std::vector<RewardSegmentData> LayOutWheel(
    logic::TieredGachasSystem& rules, const config::TieredGachaRewardsSet& rewards, int numSegments, int seed);

}  // namespace lumaro
