#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardInfoDialog.h"

#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/SwayText.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"

namespace lumaro {

using InfoDialog = SongLeaderboardEvent_RewardInfoDialog;

static bool Holds(const config::TieredGachaRewardTier& tier, const config::BaseRewardTemplate& prize) {
  for (const config::BaseRewardTemplate& each : tier.rewards)
    if (&each == &prize) return true;
  return false;
}

int InfoDialog::FindRewardTierIndex(const config::TieredGachaRewardsSet& prizes,
                                    const config::BaseRewardTemplate& prize) {
  if (prizes.uniqueTier && Holds(*prizes.uniqueTier, prize)) return 0;
  int index = 0;
  for (const config::TieredGachaRewardTier& tier : prizes.repeatableTiers) {
    ++index;
    if (Holds(tier, prize)) return index;
  }
  return index;
}

void InfoDialog::Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BaseRewardTemplate>& prize) {
  SetEvent(game);
  reward = prize;
  const int tier = std::min(FindRewardTierIndex(*game.Template().gachaRewards, *reward), int(tierGos.size()) - 1);
  for (int index = 0; index < int(tierGos.size()); ++index) tierGos[std::size_t(index)]->SetActive(index == tier);
  rewardElement->Setup(reward.get());
  detailsTxt->SetLocalisedText(rewardElementTexts->GetLongText(reward.get()));
  const auto* song = As<config::BeatmapRewardTemplate>(reward.get());
  if (song && song->Beatmap()) appMusicSelector->SelectMusic(song->Beatmap()->Song());
}

void InfoDialog::Close(Callback<> onComplete) {
  if (As<config::BeatmapRewardTemplate>(reward.get())) appMusicSelector->StopMusic();
  EventDialog::Close(std::move(onComplete));
}

}  // namespace lumaro
