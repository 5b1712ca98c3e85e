#include "logic/rewards/RewardKind.h"

namespace lumaro::logic {

using Reward = config::BaseRewardTemplate;

const RewardKind* RewardKind::Find(const TypeInfo& type) {
  static const std::vector<RewardKind> kinds = [] {
    std::vector<RewardKind> all;
    for (auto kindsOf : {CampaignRewardKinds, CosmeticRewardKinds, SeasonRewardKinds, BundleRewardKinds})
      std::ranges::copy(kindsOf(), std::back_inserter(all));
    return all;
  }();
  for (const RewardKind& kind : kinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

const RewardKind& RewardKind::Of(const Reward& reward) {
  static const RewardKind unknown;
  const RewardKind* kind = Find(reward.Type());
  return kind ? *kind : unknown;
}

}  // namespace lumaro::logic
