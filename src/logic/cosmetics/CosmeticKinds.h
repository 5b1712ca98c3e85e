#pragma once
#include "logic/rewards/StoredRewardKind.h"

namespace lumaro::logic {

// What the cosmetic items add to the lists of the rules.
std::vector<RewardKind> CosmeticRewardKinds();
std::vector<StoredRewardKind> StoredCosmeticRewardKinds();

}  // namespace lumaro::logic
