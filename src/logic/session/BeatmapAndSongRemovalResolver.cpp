#include "logic/session/BeatmapAndSongRemovalResolver.h"

#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/liveevents/SongSelectionCurator.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SongEvents.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/utilities/Queries.h"
#include "model/songconfig.h"

namespace lumaro::logic {

void BeatmapAndSongRemovalResolver::Compensate(std::uint32_t removedSong) {
  VexorResult paid = songRemoval->Cmd_ClaimSongRemovalReward(removedSong);
  if (!paid.IsSuccessful())
    Logger::WarnCh("SongRemoval", "Nothing was given for beatmap", removedSong, "-", paid.ErrorMessage);
}

// If a removed song was won but not shown yet, the player gets another one instead, without a message.
void BeatmapAndSongRemovalResolver::SanitiseSongUnlockableTransactionsForSongRemoval(const BeatmapUsageData& playable) {
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions())) {
    std::vector<SongAddedTransactionStep*> songs = transaction->FindStepsForType<SongAddedTransactionStep>(),
                                           gone = songs;
    std::erase_if(gone, [&](auto* step) { return playable.HasBeatmap(step->Beatmap()); });
    for (SongAddedTransactionStep* step : gone) {
      beatmaps->SubCmd_LockSong(step->StepTO->song_id);
      if (campaignSongs->ShouldCompensate(step->Beatmap())) Compensate(step->StepTO->song_id);
    }
    if (!songs.empty() && gone.size() == songs.size()) transactions->MarkAllTransactionStepsSeen(*transaction);
    else
      for (SongAddedTransactionStep* step : gone) transactions->MarkTransactionStepSeen(*step);
  }
}

// Compensations use seeds, so the order matters: first all claimed cards, then all boxes.
void BeatmapAndSongRemovalResolver::SanitiseClaimCardsTransactionsForSongRemoval(const BeatmapUsageData& playable) {
  std::vector<Ref<Transaction>> emptied;
  const auto process = [&](auto* step) {
    const Ref<Transaction> transaction = step->ParentTransaction.get();
    if (ProcessStep(playable, step->GachaBox()) && !Contains(emptied, transaction)) emptied.push_back(transaction);
  };
  for (auto* step : transactions->GetSteps<CardsClaimedTransactionStep>()) process(step);
  for (auto* step : transactions->GetSteps<GachaBoxTransactionStep>()) process(step);
  for (const Ref<Transaction>& transaction : emptied) transactions->MarkAllTransactionStepsSeen(*transaction);
}

// Replaces a removed deluxe song by another one. Other removed songs leave the box. If the box is then empty, the
// player is compensated.
bool BeatmapAndSongRemovalResolver::ProcessStep(const BeatmapUsageData& playable, model::GachaBoxTO* box) {
  if (!box || !box->beatmapSelection) return false;
  std::vector<BeatmapTemplate*> others = deluxeBeatmaps->UnlockableDeluxeBeatmaps();
  std::vector<std::uint32_t> ids = box->beatmapSelection->beatmaps_id;
  SortStable(others, [](const BeatmapTemplate* a, const BeatmapTemplate* b) { return a->id <=> b->id; });
  std::uint32_t removed = 0;
  for (std::size_t i = ids.size(); i-- > 0;) {
    const BeatmapTemplate* song = songConfig->GetBeatmapById(ids[i]);
    if (playable.HasBeatmap(song)) continue;
    if (GetBeatmapType(song) == BeatmapVariantType::Promode && !others.empty()) {
      auto other = others.begin() + VexorRandom(int(i)).GetNext() % int(others.size());
      ids[i] = (*other)->id;
      others.erase(other);
    } else {
      removed = ids[i];
      ids.erase(ids.begin() + std::ptrdiff_t(i));
    }
  }
  box->beatmapSelection->beatmaps_id = ids;
  if (removed != 0 && ids.empty()) Compensate(removed);
  return ids.empty();
}

void BeatmapAndSongRemovalResolver::ResolveBeatmapsRemoved() {
  const BeatmapUsageData& playable = campaignSongs->AllUserPlayableBeatmaps();
  SanitiseSongUnlockableTransactionsForSongRemoval(playable);
  SanitiseClaimCardsTransactionsForSongRemoval(playable);
  likedBeatmaps->Cmd_ClearAnyRemovedBeatmaps(playable, campaignSongs->AllBeatmapsInUserCampaign());
  auto outcome = beatmaps->ResolveBeatmapAndSongRemoval(playable, campaignSongs->AllDisabledBeatmaps());

  bool hasChanged =
      outcome.BeatmapsRemoved || outcome.BeatmapsDisabled || !outcome.ReinstatedBeatmaps.empty() ||
      !outcome.ReenabledBeatmaps.empty() || !outcome.ActiveBeatmapsWithChangedVersion.empty() ||
      !outcome.RemovedBeatmapsWithChangedVersion.empty() || !outcome.BeatmapReplacementsPerformed.empty();
  if (hasChanged) {
    grades->Recalculate(nullptr);
    campaignGachaBoxes->Cmd_EnsureGachaBoxesAreValid();
    campaignGachaBoxes->Cmd_RefreshAnyVenueBoxes();
    brags->Cmd_EnsureAllBragsAreValid();
    purchasing->Cmd_EnsureAllocatedBeatmapsValid();
    leaderboards->TellOfGlobalScores(*beatmaps, *events);
    for (auto& song : outcome.ReinstatedBeatmaps) {
      if (song->HighestScore->normalizedScore <= 0) continue;
      std::string name = leaderboards->GetBeatmapLeaderboardName(*song->template_());
      events->Dispatch(HighScoreChangedEvent{song->template_(), name, name, song->HighestScore});
    }
  }
  gachaBoxes->Cmd_RefreshNextGachaBox();
  if (!playable.HasBeatmap(frontend->SelectedBeatmap()) && !beatmaps->Songs().empty())
    frontend->SetSelectedBeatmap(beatmaps->Songs()[0].template_());
  if (hasChanged) SanitiseEvents(playable);
}

// The shuffle must no longer offer a removed song. A totaliser chooses others in its own step of the session's start.
void BeatmapAndSongRemovalResolver::SanitiseEvents(const BeatmapUsageData& playable) {
  if (auto* shuffle = liveEvents->FindAnyTyped<LiveOpsSongShuffleEvent>()) {
    ReplaceInvalidBeatmapsWithOwnedOnes(shuffle->Data().pickedBeatmaps_id, playable);
    ReplaceInvalidBeatmapsWithOwnedOnes(shuffle->Data().completedBeatmaps_id, playable);
    ReplaceInvalidBeatmapsWithOwnedOnes(shuffle->Data().incompleteBeatmaps_id, playable);
  }
}

void BeatmapAndSongRemovalResolver::ReplaceInvalidBeatmapsWithOwnedOnes(
    std::vector<std::uint32_t>& list, const BeatmapUsageData& playable) const {
  for (std::size_t i = list.size(); i-- > 0;)
    if (!playable.HasBeatmapId(list[i])) ReplaceBeatmap(list, i);
}

// Searches the owned songs for a replacement, first in one of the song's genres and then in all of them. The removed
// song determines where the search starts.
void BeatmapAndSongRemovalResolver::ReplaceBeatmap(std::vector<std::uint32_t>& list, std::size_t index) const {
  const BeatmapTemplate* removed = songConfig->GetBeatmapById(list[index]);
  const config::SongTemplate* song = removed ? removed->Song() : nullptr;
  const auto start = std::size_t(VexorRandom::CreateFromLong(song ? song->id : std::int64_t(index)).GetNext());
  const auto& owned = beatmaps->Songs();
  const std::vector<std::uint32_t> anyGenre;
  for (const auto& genreTags : {song ? song->GenreTags_id : anyGenre, anyGenre}) {
    for (std::size_t i = 0; i < owned.size(); ++i) {
      const model::BeatmapTO& candidate = owned[(start + i) % owned.size()];
      if (Contains(list, candidate.template_id) ||
          !SongSelectionCurator::MatchesGenreTags(candidate.template_(), genreTags))
        continue;
      list[index] = candidate.template_id;
      return;
    }
  }
}

}  // namespace lumaro::logic
