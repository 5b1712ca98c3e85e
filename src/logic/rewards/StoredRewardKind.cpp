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

static Static<std::vector<StoredRewardKind>> storedRewardKinds;

void StoredRewardKind::SetAll(std::vector<StoredRewardKind> kinds) {
  kinds.push_back(StoredTemplate());
  *storedRewardKinds = std::move(kinds);
}

const StoredRewardKind* StoredRewardKind::Find(const TypeInfo& type) {
  if (storedRewardKinds->empty())
    throw InvalidOperationError("The kinds of stored rewards are known after a VexorGameSetup was created");
  for (const StoredRewardKind& kind : *storedRewardKinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

const StoredRewardKind& StoredRewardKind::Of(const BaseRewardTO& reward) {
  static const StoredRewardKind unknown;
  const StoredRewardKind* kind = Find(reward.Type());
  return kind ? *kind : unknown;
}

}  // namespace lumaro::logic
