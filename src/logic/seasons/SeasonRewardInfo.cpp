#include "logic/seasons/SeasonRewardInfo.h"

namespace lumaro::logic {

SeasonRewardInfo SeasonRewardInfo::Create(const vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate& season) {
  SeasonRewardInfo info;
  for (BeatmapTemplate* song : season.beatmaps()) info.PremiumBeatmapsRewarded.AddBeatmap(song);
  std::size_t regularLevels =
      season.firstBonusLevel > 0 ? std::size_t(season.firstBonusLevel - 1) : season.levels.size();
  for (std::size_t i = 0; i < std::min(regularLevels, season.levels.size()); ++i) {
    const auto& level = season.levels[i];
    for (config::BaseRewardTemplate* reward : {level.freeReward.get(), level.premiumReward.get()}) {
      if (!reward) continue;
      AddToWrappers(reward, info.AllRewardsCollated, /*collate=*/true);
      if (const auto* emoji = As<const config::EmojiRewardTemplate>(reward))
        info.EmojisRewarded.push_back(emoji->emoji_id);
      if (const auto* card = As<const config::CallingCardRewardTemplate>(reward))
        info.CallingCardsRewarded.push_back(card->callingCard_id);
    }
    if (!level.premiumReward) continue;
    BaseRewardTemplateExtensions::GetBeatmapRewards(*level.premiumReward, info.PremiumBeatmapsRewarded);
    AddToWrappers(level.premiumReward.get(), info.PremiumRewardsCollated, /*collate=*/true);
  }
  return info;
}

}  // namespace lumaro::logic
