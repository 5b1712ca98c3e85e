#pragma once
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

class IRewardSystem;

// For what the player had won or reached, and an author has withdrawn: gives as many other things. The home screen
// presents them.
void Cmd_GiveReplacements(IRewardSystem& rewardSystem, RewardSource source, int count);

}  // namespace lumaro::logic
