#pragma once
#include "logic/rewards/StoredRewardKind.h"

namespace lumaro::logic {

// What the bundles add to the lists of the rules.
std::vector<RewardKind> BundleRewardKinds();
std::vector<StoredRewardKind> StoredBundleRewardKinds();

}  // namespace lumaro::logic
