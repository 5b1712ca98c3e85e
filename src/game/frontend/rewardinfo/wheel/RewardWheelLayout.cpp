#include "game/frontend/rewardinfo/wheel/RewardWheelLayout.h"

#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/random/VexorRandom.h"

namespace lumaro {

static int TierNumberOf(const config::TieredGachaRewardTier* tier, const config::TieredGachaRewardsSet& rewards) {
  for (std::size_t index = 0; index < rewards.repeatableTiers.size(); ++index)
    if (&rewards.repeatableTiers[index] == tier) return static_cast<int>(index) + 1;
  return 0;
}

// Returns the free index nearest to `target`. If two are equally near, returns a random one. Returns -1 if the wheel is
// full.
static int FindFreeIndexAround(const std::vector<RewardSegmentData>& slots, int target, logic::VexorRandom& random) {
  const int count = static_cast<int>(slots.size());
  const auto isFree = [&](int index) { return index >= 0 && index < count && !slots[index].Reward; };
  for (int distance = 0; distance < count; ++distance) {
    const int up = target + distance, down = target - distance;
    if (isFree(up)) return random.Range(0, 2) == 1 && isFree(down) ? down : up;
    if (isFree(down)) return down;
  }
  return -1;
}

std::vector<RewardSegmentData> LayOutWheel(
    logic::TieredGachasSystem& rules, const config::TieredGachaRewardsSet& rewards, int numSegments, int seed) {
  std::vector<RewardSegmentData> slots(std::max(0, numSegments));
  logic::VexorRandom random(seed);
  auto tiers = rules.CreateRewardsListByTierForWheel(rewards, numSegments);
  SortStable(tiers, [](const auto& a, const auto& b) { return a.first->weight <=> b.first->weight; });
  for (auto& [tier, left] : tiers) {
    const float step = static_cast<float>(numSegments) / static_cast<float>(left.size());
    while (!left.empty()) {
      const auto drawn = left.begin() + random.Range(0, static_cast<int>(left.size()));
      config::BaseRewardTemplate* reward = *drawn;
      left.erase(drawn);
      const int slot =
          FindFreeIndexAround(slots, static_cast<int>(std::nearbyint(step * static_cast<float>(left.size()))), random);
      if (slot < 0) break;
      slots[slot] = {reward, TierNumberOf(tier, rewards)};
    }
  }
  return slots;
}

}  // namespace lumaro
