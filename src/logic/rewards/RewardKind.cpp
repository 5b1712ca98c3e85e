#include "logic/rewards/RewardKind.h"

namespace lumaro::logic {

static Static<std::vector<RewardKind>> rewardKinds;

void RewardKind::SetAll(std::vector<RewardKind> kinds) { *rewardKinds = std::move(kinds); }

const RewardKind* RewardKind::Find(const TypeInfo& type) {
  if (rewardKinds->empty())
    throw InvalidOperationError("The kinds of rewards are known after a VexorGameSetup was created");
  for (const RewardKind& kind : *rewardKinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

const RewardKind& RewardKind::Of(const config::BaseRewardTemplate& reward) {
  static const RewardKind unknown;
  const RewardKind* kind = Find(reward.Type());
  return kind ? *kind : unknown;
}

}  // namespace lumaro::logic
