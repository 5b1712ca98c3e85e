#include "logic/rewards/StoredRewardKind.h"

#include "logic/rewards/RewardSystem.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

using namespace model;

// For all kinds of rewards that need no record of their own.
static StoredRewardKind StoredTemplate() {
  StoredRewardKindOf<BasicTemplateRewardTO> kind;
  kind.give = [](auto& whole, RewardSystem& rules, auto& grant) { rules.Give(whole.rewardTemplate.get(), grant); };
  kind.playTime = [](auto& whole) {
    const auto* pass = As<config::HardGatePassRewardTemplate>(whole.rewardTemplate.get());
    return pass ? pass->duration() : TimeSpan();
  };
  kind.toTemplate = [](auto& whole) { return whole.rewardTemplate; };
  return kind;
}

const StoredRewardKind* StoredRewardKind::Find(const TypeInfo& type) {
  static const std::vector<StoredRewardKind> kinds = [] {
    std::vector<StoredRewardKind> all{StoredTemplate()};
    for (auto kindsOf : {StoredCampaignRewardKinds, StoredCosmeticRewardKinds, StoredBundleRewardKinds})
      std::ranges::copy(kindsOf(), std::back_inserter(all));
    return all;
  }();
  for (const StoredRewardKind& kind : kinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

const StoredRewardKind& StoredRewardKind::Of(const BaseRewardTO& reward) {
  static const StoredRewardKind unknown;
  const StoredRewardKind* kind = Find(reward.Type());
  return kind ? *kind : unknown;
}

}  // namespace lumaro::logic
