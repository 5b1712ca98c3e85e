#include "game/componentlibrary/menus/ChestRewardElement.h"

#include "game/ui/motion/chain/GroupSteps.h"

namespace lumaro {

void ChestRewardElement::AddAnimateInToChain(MultiChainStep& chain) const { chain.steps.push_back(animateInStep); }

void ChestRewardElement::AddRewardToChain(MultiChainStep& chain) const { chain.steps.push_back(rewardStep); }

}  // namespace lumaro
