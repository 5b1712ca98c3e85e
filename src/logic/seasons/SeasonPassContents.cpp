#include "logic/seasons/SeasonPassContents.h"

#include "logic/rewards/IRewardSystem.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

std::vector<config::BeatmapTemplate*> SeasonPassContents::Songs() { return seasonCmds->SongsToGive(); }

int SeasonPassContents::NumSongs() {
  return int(std::ranges::count_if(
      Rewards(), [](auto& each) { return As<const config::SeasonSongRewardTemplate>(each.Reward.get()) != nullptr; }));
}

std::vector<SeasonPassContents::LevelReward> SeasonPassContents::Rewards() {
  std::vector<LevelReward> rewards;
  std::size_t songsLeft = Songs().size();
  const int levels = seasons->FirstBonusLevel().value_or(seasons->NumLevels() + 1) - 1;
  for (int level = 0; level < levels; ++level) {
    const auto pointer = seasons->CreateRewardPointer(level, UserSeasons::RewardType::Premium);
    Ptr<config::BaseRewardTemplate> reward = seasons->FindRewardToGive(pointer);
    // Together, these levels cannot give more songs than are left.
    if (As<const config::SeasonSongRewardTemplate>(reward.get())) {
      if (songsLeft == 0) reward = rewardSystem->TryFindSongReplacementReward();
      else --songsLeft;
    }
    if (reward) rewards.push_back({level, reward});
  }
  return rewards;
}

std::vector<RewardTemplateWrapper> SeasonPassContents::CollatedRewards() {
  std::vector<RewardTemplateWrapper> collated;
  for (const LevelReward& each : Rewards()) AddToWrappers(each.Reward.get(), collated, /*collate=*/true);
  return collated;
}

}  // namespace lumaro::logic
