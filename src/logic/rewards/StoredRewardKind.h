#pragma once
#include "logic/rewards/RewardKind.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// All that the rules know about one kind of stored reward. A kind sets only what differs from the values here.
template <class TRecord>
struct StoredRewardKindOf {
  std::function<void(TRecord&, RewardSystem&, const RewardGrant&)> give;

  // Whether the player would get something new.
  std::function<bool(const TRecord&, RewardSystem&)> hasContent = [](auto&...) { return true; };
  std::function<int(const TRecord&, const config::CurrencyDefinition&)> amountOf = [](auto&...) { return 0; };
  std::function<TimeSpan(const TRecord&)> playTime = [](auto&) { return TimeSpan(); };  // without limits
  // The reward as the content would define it, so that a screen can show it. Null: no screen shows it.
  std::function<Ptr<config::BaseRewardTemplate>(const TRecord&)> toTemplate = [](auto&) { return nullptr; };
};

// One kind of stored reward, for callers that do not know which. Most kinds are stored as BasicTemplateRewardTO, and
// need no row.
struct StoredRewardKind : StoredRewardKindOf<model::BaseRewardTO> {
  static const StoredRewardKind& Of(const model::BaseRewardTO& reward);  // a new type has the values above
  static const StoredRewardKind* Find(const TypeInfo& type);             // null for such a type
  static void SetAll(std::vector<StoredRewardKind> kinds);               // like RewardKind::SetAll

  StoredRewardKind() = default;
  template <class TRecord>
  StoredRewardKind(const StoredRewardKindOf<TRecord>& kind)
      : StoredRewardKindOf{.give = ForAnyReward(kind.give),
                           .hasContent = ForAnyReward(kind.hasContent),
                           .amountOf = ForAnyReward(kind.amountOf),
                           .playTime = ForAnyReward(kind.playTime),
                           .toTemplate = ForAnyReward(kind.toTemplate)},
        type(&TRecord::info) {}

  const TypeInfo* type = nullptr;
};

}  // namespace lumaro::logic
