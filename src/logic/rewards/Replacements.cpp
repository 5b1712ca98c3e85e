#include "logic/rewards/Replacements.h"

#include "logic/rewards/IRewardSystem.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

void Cmd_GiveReplacements(IRewardSystem& rewardSystem, RewardSource source, int count) {
  for (int i = 0; i < count; ++i)
    if (const Ptr<config::BaseRewardTemplate> other = rewardSystem.TryFindSongReplacementReward())
      rewardSystem.AddRewardFromTemplate(other.get(), nullptr, nullptr, {}, source)->CompleteForHome();
}

}  // namespace lumaro::logic
