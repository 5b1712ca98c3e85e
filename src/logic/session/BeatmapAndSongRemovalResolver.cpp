#include "logic/session/BeatmapAndSongRemovalResolver.h"

#include "logic/boxes/BoxSteps.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/leaderboards/LeaderboardNaming.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserGrades.h"
#include "logic/profile/UserLikedBeatmaps.h"
#include "logic/purchases/PurchasingSystemV2.h"
#include "logic/shop/UserShopItems.h"
#include "logic/song/SongEvents.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

void BeatmapAndSongRemovalResolver::Compensate(std::uint32_t removedSong) {
  VexorResult paid = songRemoval->Cmd_ClaimSongRemovalReward(removedSong);
  if (!paid.IsSuccessful())
    Logger::WarnCh("SongRemoval", "Nothing was given for beatmap", removedSong, "-", paid.ErrorMessage);
}

// A song that was won but not yet shown: the player never knows of it, and gets something else.
void BeatmapAndSongRemovalResolver::TakeBackUnseenSongs(const BeatmapUsageData& playable) {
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

void BeatmapAndSongRemovalResolver::RepairUnseenBoxes(const BeatmapUsageData& playable) {
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions())) {
    bool isAnyEmpty = false;
    for (auto* step : transaction->FindStepsForType<CardsClaimedTransactionStep>())
      isAnyEmpty |= EmptiesBox(playable, step->GachaBox());
    for (auto* step : transaction->FindStepsForType<GachaBoxTransactionStep>())
      isAnyEmpty |= EmptiesBox(playable, step->GachaBox());
    if (isAnyEmpty) transactions->MarkAllTransactionStepsSeen(*transaction);
  }
}

// Another deluxe song takes the place of one that is gone. Other songs leave the box, and the last of them is paid for.
bool BeatmapAndSongRemovalResolver::EmptiesBox(const BeatmapUsageData& playable, model::GachaBoxTO* box) {
  if (!box || !box->beatmapSelection) return false;
  std::vector<BeatmapTemplate*> songs = box->beatmapSelection->beatmaps(),
                                others = deluxeBeatmaps->UnlockableDeluxeBeatmaps();
  std::vector<std::uint32_t> ids = box->beatmapSelection->beatmaps_id;
  SortStable(others, [](const BeatmapTemplate* a, const BeatmapTemplate* b) { return a->id <=> b->id; });
  std::uint32_t removed = 0;
  for (std::size_t i = songs.size(); i-- > 0;) {
    if (playable.HasBeatmap(songs[i])) continue;
    if (GetBeatmapType(songs[i]) == BeatmapVariantType::Promode && !others.empty()) {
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
  TakeBackUnseenSongs(playable);
  RepairUnseenBoxes(playable);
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
  shopItems->ClearFeaturedSongsHistoryOfNullReferences();
  if (!playable.HasBeatmap(frontend->SelectedBeatmap()) && !beatmaps->Songs().empty())
    frontend->SetSelectedBeatmap(beatmaps->Songs()[0].template_());
}

}  // namespace lumaro::logic
