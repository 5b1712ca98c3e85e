#pragma once

// Functions that describe rewards. None of them changes the profile.
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/boxes.fwd.h"
#include "model/config/cosmetics.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.fwd.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

// For reward templates, which come from the content.
struct BaseRewardTemplateExtensions {
  using Reward = config::BaseRewardTemplate;
  using Rewards = List<Reward>;

  // A null currency matches any.
  static config::CurrencyRewardTemplate* TryGetCurrencyReward(
      const Rewards& rewards, const config::CurrencyDefinition* currency);
  static config::CurrencyRewardTemplate* TryGetCurrencyRewardWithIgnores(
      const Rewards& rewards, const Reward* ignored, const config::CurrencyDefinition* ignoredCurrency);
  static config::HardGatePassRewardTemplate* TryGetHardGateReward(const Rewards& rewards);
  static int GetCurrencyAmount(const Rewards& rewards, const config::CurrencyDefinition* currency);
  static int GetCurrencyAmount(const Reward& reward, const config::CurrencyDefinition* currency);
  static int GetAmount(const Reward* reward);  // the amount that a screen shows: coins, cards, or seconds of a pass
  // For a box that always contains one kind of card.
  static model::CardAndCountTO* TryExtractFixedCards(const config::GachaBoxRewardTemplate& reward);
  // Returns only songs that the reward names.
  static void GetBeatmapRewards(const Reward& reward, BeatmapUsageData& beatmaps);
  static BeatmapUsageData GetAllBeatmapRewards(const Rewards& rewards);
  static bool IsValid(const Reward* reward);
  static std::string GetTypeString(const Reward* reward);
  static std::string GetSourceString(std::string_view source) {
    return std::string(source.empty() ? "UNKNOWN" : source);
  }

  // These return null for a reward of another kind. If a list is given, the result is also added to it.
  static config::CallingCardTemplate* GetCallingCardRewarded(
      const Reward* reward, std::vector<config::CallingCardTemplate*>* listToAddTo = nullptr);
  static config::GachaBoxTemplate* GetBoxRewarded(const Reward* reward);
};

// For reward records, whose songs are already drawn. The functions for songs stop at the first bundle, and return only
// its songs.
struct BaseRewardTOExtensions {
  using Reward = model::BaseRewardTO;
  using Rewards = List<Reward>;

  static model::CurrencyRewardTO* GetCurrencyReward(const Rewards& rewards, const config::CurrencyDefinition* currency);
  static int GetCurrencyAmount(const Rewards& rewards, const config::CurrencyDefinition* currency);
  static int GetCurrencyAmount(const Reward& reward, const config::CurrencyDefinition* currency);
  static model::GachaBoxTO* GetFilledBox(const Reward& reward);  // null unless it is a box with songs
  static TimeSpan GetUnlimitedPlayDuration(const Rewards& rewards);
  static TimeSpan GetUnlimitedPlayDuration(const Reward& reward);
  static BeatmapUsageData GetBeatmapRewards(const Rewards& rewards);     // the songs that the player gets
  static BeatmapUsageData GetBeatmapRewardPool(const Rewards& rewards);  // the songs that could have been drawn
  using PoolOfBox = std::function<std::vector<BeatmapTemplate*>(const model::GachaBoxTO& box)>;
  // All songs that the boxes could contain now, whatever was drawn for them.
  static BeatmapUsageData GetFullBeatmapPool(const Rewards& rewards, const PoolOfBox& poolOf);
  static bool GetBeatmapsAreOptions(const Rewards& rewards);  // the player chooses one of the songs
};

// Equal rewards that a list shows as one entry: "3 x the same card".
class RewardTemplateWrapper {
 public:
  using Reward = config::BaseRewardTemplate;
  static RewardTemplateWrapper Create(Reward* reward);

  Reward* FirstReward() const { return rewards.empty() ? nullptr : rewards[0].get(); }
  int Count() const { return count; }
  void AddReward(Reward* reward);
  bool TryAddToCount(Reward* otherReward);  // returns false if it needs its own entry
  bool AllRewardsPass(const std::function<bool(Reward&)>& test) const;

 private:
  std::vector<Ptr<Reward>> rewards;
  int count = 0;
};

// Adds a reward to a list of such entries.
void AddToWrappers(config::BaseRewardTemplate* reward, std::vector<RewardTemplateWrapper>& wrappers, bool collate);

}  // namespace lumaro::logic
