#include "logic/seasons/SeasonRewardInfo.h"

#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

SeasonRewardInfo SeasonRewardInfo::Create(
    const vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate& season, const Templates& orRewardTemplates) {
  SeasonRewardInfo info;
  int levelNumber = 0;
  for (const auto& level : season.levels) {
    ++levelNumber;
    const bool isBonus = season.firstBonusLevel > 0 && levelNumber >= season.firstBonusLevel;
    Templates& list = isBonus ? info.BonusRewards : info.AllRewards;
    if (level.freeReward) list.push_back(level.freeReward.get());
    if (level.premiumReward) list.push_back(level.premiumReward.get());
    if (level.premiumReward && !isBonus) info.PremiumRewards.push_back(level.premiumReward.get());
  }
  info.AllRewards.insert(info.AllRewards.end(), orRewardTemplates.begin(), orRewardTemplates.end());

  const auto* emojis = season.Root().GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
  for (config::BaseRewardTemplate* reward : info.AllRewards) {
    if (auto* emoji = LiveOpsConfigExtensions::ResolveEmojiFromEmojiRewardTemplate(
            emojis, As<const config::EmojiRewardTemplate>(reward)))
      info.EmojisRewarded.push_back(emoji);
    BaseRewardTemplateExtensions::GetCallingCardRewarded(reward, &info.CallingCardsRewarded);
    AddToWrappers(reward, info.AllRewardsCollated, /*collate=*/true);
  }
  for (BeatmapTemplate* song : season.beatmaps()) info.PremiumBeatmapsRewarded.AddBeatmap(song);
  for (config::BaseRewardTemplate* reward : info.PremiumRewards) {
    BaseRewardTemplateExtensions::GetBeatmapRewards(*reward, info.PremiumBeatmapsRewarded);
    AddToWrappers(reward, info.PremiumRewardsCollated, /*collate=*/true);
  }
  return info;
}

}  // namespace lumaro::logic
