#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsDialog.h"

#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsCycleUi.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/frontend/songinfo/SongDownloadProgressElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TieredGachasSystem.h"

namespace lumaro {

// ---- A prize

using Slot = SongLeaderboardEvent_RewardSlot;

void Slot::OnInjected() {
  previewButton->AddListener({this, [this] {
                                if (auto* song = BeatmapFromReward()) songListProvider->SongPreviewClicked(*song);
                                else
                                  coroutineRunner->StartCoroutine(frontEnd->ShowRewardInfo(leaderboardEvent, reward));
                              }});
}

void Slot::Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BaseRewardTemplate>& prize,
                 Ref<IShopSongListElementProvider> provider) {
  leaderboardEvent = &game;
  reward = prize;
  songListProvider = std::move(provider);
  rewardElement->Setup(reward.get());
  typeTxt->SetLocalisedText(rewardElementTexts->GetShortText(reward.get()));
  if (auto* song = BeatmapFromReward()) downloadProgress->Setup(song->Song());
  else downloadProgress->Clear();
  downloadProgress->Owner()->SetActive(bool(BeatmapFromReward()));
  state->SetStateActive("claimed", !game.UniqueRewardClaimable(*reward));
  UpdatePlayingState();
}

config::BeatmapTemplate* Slot::BeatmapFromReward() const {
  const auto* song = As<config::BeatmapRewardTemplate>(reward.get());
  return song ? song->Beatmap() : nullptr;
}

void Slot::UpdatePlayingState() {
  const config::BeatmapTemplate* song = BeatmapFromReward();
  state->SetStateActive("Playing", song && songListProvider->GetCurrentBeatmapPlaying() == song);
}

// ---- A tier

void SongLeaderboardEvent_RewardsSection::Setup(
    logic::LiveOpsLeaderboardEvent& game, const std::vector<config::BaseRewardTemplate*>& prizes, int tierIndex,
    int percent, const Ref<IShopSongListElementProvider>& provider) {
  subTitleTxt->SetLoc(SwayLang::GetTranslator(Concat("songleaderboard-rewardtier-", tierIndex + 1, "-subtitle"))
                          .Bind("percent", percent));
  if (state) state->SetStateActive("uniqueTier", tierIndex == 0);
  LocalPrefabPool<Slot> pool(engineFactory.get(), slotPrefab);
  for (config::BaseRewardTemplate* prize : prizes) {
    slots.push_back(pool.GetNext());
    slots.back()->Setup(game, prize, provider);
  }
}

void SongLeaderboardEvent_RewardsSection::UpdatePlayingState() {
  for (const Ref<Slot>& slot : slots) slot->UpdatePlayingState();
}

// ---- The dialog

using RewardsDialog = SongLeaderboardEvent_RewardsDialog;

void RewardsDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  ShowUniques(*rewardsCycleUi, &game);
  WriteCollectedCount(*uniquesCollectedTxt, game);
  const config::TieredGachaRewardsSet& prizes = *game.Template().gachaRewards;
  std::vector<const config::TieredGachaRewardTier*> tiers{prizes.uniqueTier.get()};
  for (const config::TieredGachaRewardTier& tier : prizes.repeatableTiers) tiers.push_back(&tier);
  int totalWeight = 0;
  for (const config::TieredGachaRewardTier* tier : tiers) totalWeight += tier ? tier->weight : 0;

  LocalPrefabPool<SongLeaderboardEvent_RewardsSection> pool(engineFactory.get(), sectionPrefab);
  for (int index = 0; index < std::ssize(tiers); ++index) {
    const config::TieredGachaRewardTier* tier = tiers[std::size_t(index)];
    if (!tier || tier->weight < 1) continue;
    const std::vector<config::BaseRewardTemplate*> shown = tieredGachas->FindPrizesToShow(prizes, *tier);
    if (shown.empty()) continue;
    const int percent = int(std::nearbyint(float(tier->weight) * 100 / float(totalWeight)));
    sections.push_back(pool.GetNext());
    sections.back()->Setup(game, shown, index, percent, this);
  }
}

void RewardsDialog::WriteCollectedCount(SwayText& text, const logic::LiveOpsLeaderboardEvent& game) {
  const Ptr<config::TieredGachaRewardTier>& uniques = game.Template().gachaRewards->uniqueTier;
  const int total = uniques ? int(uniques->rewards.size()) : 0;
  int claimed = 0;
  for (int index = 0; index < total; ++index)
    claimed += !game.UniqueRewardClaimable(uniques->rewards[std::size_t(index)]);
  text.Owner()->SetActive(total > 0);
  text.SetLoc(
      SwayLang::GetTranslator("songleaderboard-rewardscollected").Bind("claimed", claimed).Bind("total", total));
}

void RewardsDialog::ShowUniques(SongLeaderboardEvent_RewardsCycleUi& cycle,
                                const Ref<logic::LiveOpsLeaderboardEvent>& game) {
  std::vector<Ptr<config::BaseRewardTemplate>> uniques;
  if (const auto& tier = game->Template().gachaRewards->uniqueTier)
    for (config::BaseRewardTemplate& prize : tier->rewards) uniques.emplace_back(&prize);
  cycle.Setup(std::move(uniques),
              {&cycle, [game](config::BaseRewardTemplate& prize) { return !game->UniqueRewardClaimable(prize); }});
}

void RewardsDialog::SongPreviewClicked(config::BeatmapTemplate& beatmap) {
  playingBeatmap = &beatmap;
  appMusicSelector->ToggleMusic(beatmap.Song());
  for (const Ref<SongLeaderboardEvent_RewardsSection>& section : sections) section->UpdatePlayingState();
}

config::BeatmapTemplate* RewardsDialog::GetCurrentBeatmapPlaying() const {
  const bool isHeard = playingBeatmap && appMusicSelector->SongTemplate().get() == playingBeatmap->Song();
  return isHeard ? playingBeatmap.get() : nullptr;
}

Task<> RewardsDialog::TransitionOut() {
  if (std::exchange(playingBeatmap, nullptr)) appMusicSelector->StopMusic();
  return EventDialog::TransitionOut();
}

}  // namespace lumaro
