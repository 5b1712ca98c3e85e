#pragma once
#include "logic/requirements/Conditions.h"
#include "logic/rewards/RewardKind.h"

namespace lumaro::logic {

// What the seasons add to the lists of the rules.
std::span<const Condition> SeasonConditions();
std::vector<RewardKind> SeasonRewardKinds();

}  // namespace lumaro::logic
