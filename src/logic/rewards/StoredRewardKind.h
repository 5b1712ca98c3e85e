#pragma once
#include "logic/rewards/RewardKind.h"

namespace lumaro::logic {

// How the rules give one kind of stored reward. Most kinds are stored as BasicTemplateRewardTO, and need no row.
struct StoredRewardKind {
  static const StoredRewardKind* Find(const TypeInfo& type);  // null for a type that this version does not know

  const TypeInfo* type = nullptr;
  std::function<void(model::BaseRewardTO&, RewardSystem&, const RewardGrant&)> give;
};

}  // namespace lumaro::logic
