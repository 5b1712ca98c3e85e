#include "logic/seasons/SeasonPassContents.h"

#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

std::vector<config::BeatmapTemplate*> SeasonPassContents::Songs() { return seasonCmds->SongsToGive(); }

int SeasonPassContents::NumSongs() {
  return int(std::ranges::count_if(
      Rewards(), [](auto& each) { return As<const config::SeasonSongRewardTemplate>(each.Reward.get()) != nullptr; }));
}

std::vector<SeasonPassContents::LevelReward> SeasonPassContents::Rewards() {
  std::vector<UserSeasons::LevelRewardPointer> levels;
  const int count = seasons->FirstBonusLevel().value_or(seasons->NumLevels() + 1) - 1;
  for (int level = 0; level < count; ++level)
    levels.push_back(seasons->CreateRewardPointer(level, UserSeasons::RewardType::Premium));
  const std::vector<Ptr<config::BaseRewardTemplate>> given = FindWhatIsGiven(levels);
  std::vector<LevelReward> rewards;
  for (int level = 0; level < count; ++level)
    if (given[level]) rewards.push_back({level, given[level]});
  return rewards;
}

std::vector<Ptr<config::BaseRewardTemplate>> SeasonPassContents::FindWhatIsGiven(
    const std::vector<UserSeasons::LevelRewardPointer>& levels) {
  std::vector<Ptr<config::BaseRewardTemplate>> given;
  for (const auto& level : levels) given.push_back(seasons->FindRewardToGive(level));
  const std::vector<Ptr<config::BaseRewardTemplate>> levelRewards = given;
  int songsLeft = int(Songs().size());
  int boxesGiven = 0;
  // A box may draw a cosmetic that a level names. Something else then replaces it there, so it counts only once.
  const auto isUsedUp = [&](const config::BaseRewardTemplate& reward) {
    const auto* box = As<const config::CosmeticGachaBoxRewardTemplate>(&reward);
    if (!box) return false;
    const auto named = std::ranges::count_if(
        levelRewards, [&](const auto& other) { return other && cosmetics->CanDraw(*box, *other); });
    return cosmetics->CountNew(*box) <= boxesGiven + named;
  };
  for (Ptr<config::BaseRewardTemplate>& reward : given) {
    if (As<const config::SeasonSongRewardTemplate>(reward.get()) && songsLeft-- <= 0)
      reward = rewardSystem->TryFindSongReplacementReward();
    if (reward && isUsedUp(*reward) && gameConfig->CaseSettings)
      for (config::BaseRewardTemplate& next : gameConfig->CaseSettings->songRewardReplacements)
        if (!isUsedUp(next)) {
          reward = &next;
          break;
        }
    if (As<const config::CosmeticGachaBoxRewardTemplate>(reward.get())) ++boxesGiven;
  }
  return given;
}

std::vector<RewardTemplateWrapper> SeasonPassContents::CollatedRewards() {
  std::vector<RewardTemplateWrapper> collated;
  for (const LevelReward& each : Rewards()) AddToWrappers(each.Reward.get(), collated, /*collate=*/true);
  return collated;
}

}  // namespace lumaro::logic
