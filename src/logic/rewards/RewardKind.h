#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

class RewardSystem;

// The transaction, parent step and source for the steps of one grant.
struct RewardGrant {
  Transaction& transaction;
  TransactionStep* parentStep = nullptr;
  RewardSystemOptions options;
  RewardSource source = RewardSource::Unknown;

  RewardGrant Below(TransactionStep* step) const { return {transaction, step, options, source}; }
};

// The place of a reward in a live-ops bundle.
struct PlaceInBundle {
  std::function<Ptr<model::GachaBoxTO>(config::GachaBoxTemplate* box)> fillBox;
  RewardSource source = RewardSource::Unknown;
  config::BeatmapRewardSource songSource = config::BeatmapRewardSource::NA;
};

// All that the rules know about one kind of reward. A kind sets only what differs from the values here.
template <class TReward>
struct RewardKindOf {
  using Record = Ptr<model::BaseRewardTO>;

  std::string_view name;  // for analytics; empty: the name of the type
  bool isCosmetic = false;
  std::function<void(TReward&, RewardSystem&, const RewardGrant&)> give;

  // Creates the record for a reward that is given later. Without this function, the reward itself is stored.
  std::function<Record(TReward&, RewardSystem&)> store;
  // Creates the record for a reward in a live-ops bundle. Without this function, bundles leave the reward out.
  std::function<Record(TReward&, const PlaceInBundle&)> storeInBundle;

  // Whether the player would get something new. If not, `replace` returns another reward, or null.
  std::function<bool(const TReward&, RewardSystem&)> hasContent = [](auto&...) { return true; };
  std::function<Ptr<config::BaseRewardTemplate>(const TReward&, RewardSystem&)> replace = [](auto&...) {
    return nullptr;
  };

  std::function<bool(const TReward&)> isValid = [](auto&) { return true; };
  std::function<int(const TReward&)> amount = [](auto&) { return 1; };
  // Lists show rewards with the same key as one entry. Null: the reward has its own entry.
  std::function<const void*(const TReward&)> entryKey = [](auto&) { return nullptr; };
  bool entryAddsUp = true;  // false: an entry for several rewards shows the amount of the first one
  std::function<void(const TReward&, BeatmapUsageData&)> addSongs = [](auto&...) {};  // only songs that it names
};

// Makes a function for one type of reward, or of stored reward, callable with any of them.
template <class TReward, class TResult, class... P>
auto ForAnyReward(std::function<TResult(TReward&, P...)> exact) {
  constexpr bool isStored = std::is_base_of_v<model::BaseRewardTO, TReward>;
  using Base = std::conditional_t<isStored, model::BaseRewardTO, config::BaseRewardTemplate>;
  using Any = std::conditional_t<std::is_const_v<TReward>, const Base, Base>;
  std::function<TResult(Any&, P...)> any;
  if (exact) any = [exact](Any& reward, P... rest) { return exact(static_cast<TReward&>(reward), rest...); };
  return any;
}

// One kind of reward, for callers that do not know which.
//   RewardKind::Of(reward).amount(reward)
struct RewardKind : RewardKindOf<config::BaseRewardTemplate> {
  static const RewardKind& Of(const config::BaseRewardTemplate& reward);  // a new type has the values above
  static const RewardKind* Find(const TypeInfo& type);                    // null for such a type
  // Each folder brings the kinds that its systems give, such as cosmetics/CosmeticRewardKinds.cpp. rules/ lists them,
  // and VexorGameSetup sets them.
  static void SetAll(std::vector<RewardKind> kinds);

  RewardKind() = default;
  template <class TReward>
  RewardKind(const RewardKindOf<TReward>& kind)
      : RewardKindOf{.name = kind.name,
                     .isCosmetic = kind.isCosmetic,
                     .give = ForAnyReward(kind.give),
                     .store = ForAnyReward(kind.store),
                     .storeInBundle = ForAnyReward(kind.storeInBundle),
                     .hasContent = ForAnyReward(kind.hasContent),
                     .replace = ForAnyReward(kind.replace),
                     .isValid = ForAnyReward(kind.isValid),
                     .amount = ForAnyReward(kind.amount),
                     .entryKey = ForAnyReward(kind.entryKey),
                     .entryAddsUp = kind.entryAddsUp,
                     .addSongs = ForAnyReward(kind.addSongs)},
        type(&TReward::info) {}

  const TypeInfo* type = nullptr;
};

}  // namespace lumaro::logic
