#include "logic/campaign/songs/UserBeatmaps.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/profile/UserRoosters.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"
#include "model/songconfig.h"
#include "model/vantor.model/social.h"

namespace lumaro::logic {

static constexpr const char* kRemoval = "SongRemoval";
using config::BeatmapRewardSource;

void UserBeatmaps::OnInjected() { Data = EnsureRecord(profileTO->beatmaps, profileTO->Root()); }

// ---- Songs by id

model::BeatmapTO* SongIndex::Find(const List<model::BeatmapTO>& songs, const BeatmapTemplate* beatmap) {
  if (!beatmap) return nullptr;
  const bool hasRemovals = count > songs.size() || (count > 0 && &songs[count - 1] != last.get());
  if (hasRemovals) *this = {};
  for (; count < songs.size(); ++count) {
    last = &songs[count];
    songsById.insert_or_assign(last->template_id, last.get());
  }
  const auto found = songsById.find(beatmap->id);
  return found == songsById.end() ? nullptr : found->second;
}

UserBeatmaps::Song* UserBeatmaps::GetOwnedBeatmap(const BeatmapTemplate* beatmap) const {
  return indexOfSongs.Find(Songs(), beatmap);
}
UserBeatmaps::Song* UserBeatmaps::GetDisabledBeatmap(const BeatmapTemplate* beatmap) const {
  return indexOfDisabledSongs.Find(DisabledSongs(), beatmap);
}

int UserBeatmaps::NumUnlockedSongsWithoutFtueSongs() const {
  std::size_t tutorials = 0;
  while (tutorials < Songs().size() && IsTutorial(Songs()[tutorials].template_())) ++tutorials;
  return int(Songs().size() - tutorials);
}

int UserBeatmaps::GetScoredBeatmapCount() const {
  return CountIf(Songs(), [](const Song& song) { return song.HighestScore && song.HighestScore->normalizedScore > 0; });
}

// ---- Totals

static void AddScore(config::BeatmapScore& total, const model::BeatmapTO& song, BeatmapVariantType type) {
  const BeatmapTemplate* beatmap = song.template_();
  if (!beatmap || GetBeatmapType(beatmap) != type || !song.HighestScore) return;
  total.normalizedScore += song.HighestScore->normalizedScore;
  total.absoluteScore += song.HighestScore->absoluteScore;
}

Ptr<config::BeatmapScore> UserBeatmaps::CalculateTotalSongsScore(BeatmapVariantType type) const {
  auto total = New<config::BeatmapScore>(Data->Root());
  for (const Song& song : Songs()) AddScore(*total, song, type);
  return total;
}

static const config::SongBanGroup* BanGroupOf(const model::BeatmapTO& song) {
  const config::SongTemplate* music = song.template_() ? song.template_()->Song() : nullptr;
  return music ? music->banGroup() : nullptr;
}

Ptr<config::BeatmapScore> UserBeatmaps::CalculateTotalSongsScoreFromProfile(
    const MyProfileTO& profileTo, BeatmapVariantType type) {
  auto total = New<config::BeatmapScore>(profileTo.Root());
  if (!profileTo.beatmaps) return total;
  const auto* campaign = profileTo.location ? profileTo.location->activeLocalisedCampaignData.get() : nullptr;
  for (const Song& song : profileTo.beatmaps->beatmaps)
    if (!BeatmapWeightingProcessor::Applies(BanGroupOf(song), campaign ? campaign->baseLocation : ""))
      AddScore(*total, song, type);
  for (const Song& song : profileTo.beatmaps->disabledBeatmaps)
    if (song.template_() && song.template_()->Song() && !BanGroupOf(song)) AddScore(*total, song, type);
  return total;
}

UserBeatmaps::ValidationNumbers UserBeatmaps::PopulateValidationNumbers() const {
  ValidationNumbers numbers{.NumOwnedSongs = NumUnlockedSongs()};
  for (const Song& song : Songs())
    if (song.HighestScore) numbers.TotalSongScore += song.HighestScore->absoluteScore;
  if (!Songs().empty()) numbers.LastSong = Songs()[Songs().size() - 1].template_();
  return numbers;
}

RoosterQuery UserBeatmaps::GetRoosterQueryFor(const BeatmapTemplate& beatmap) {
  return {Concat(UserRoosters::NewSongs_Prefix, beatmap.id)};
}
RoosterQuery UserBeatmaps::GetRoosterQueryForAllSongs() { return {UserRoosters::NewSongs_Prefix, /*OpenEnded=*/true}; }

// ---- Unlocking and locking

void UserBeatmaps::ResetAllScoring(Song& song) {
  DrovikRoot& root = song.Root();
  song.HighestCheckpoint = song.HighestStreak = song.PlayedCount = 0;
  song.BragState = New<model::BeatmapBragStateTO>(root);
  song.HighestScore = New<config::BeatmapScore>(root);
  song.HighestGrade_id = 0;
  song.NormalizedLifetimeScore = 0;
  song.AbsoluteLifetimeScore = 0;
}

UserBeatmaps::Song& UserBeatmaps::Cmd_CreateBeatmapTO(BeatmapTemplate& beatmap, BeatmapRewardSource rewardSource) {
  if (Song* owned = GetOwnedBeatmap(&beatmap)) return *owned;
  auto song = New<Song>(Data->Root());
  song->template_id = beatmap.id;
  song->RewardedSource = rewardSource;
  song->Version = GetVersion(&beatmap);
  ResetAllScoring(*song);
  Data->beatmaps.Add(song);
  return *song;
}

void UserBeatmaps::SubCmd_UnlockSong(BeatmapTemplate* song, BeatmapRewardSource rewardSource, Transaction* transaction,
                                     TransactionStep* parentStep) {
  if (!song || IsOwned(song)) return;
  Cmd_CreateBeatmapTO(*song, rewardSource);
  bool isFromStart =
      rewardSource == BeatmapRewardSource::FTUEStartingRewards || rewardSource == BeatmapRewardSource::FTUETempSong;
  if (!IsTutorial(song) && !isFromStart) roosters->Cmd_Add(GetRoosterQueryFor(*song));
  if (transaction) transaction->AddStep(New<SongAddedTransactionStep>(*song), parentStep);
}

static void RemoveAll(List<model::BeatmapTO>& songs, auto isUnwanted) {
  for (std::size_t i = songs.size(); i-- > 0;)
    if (isUnwanted(songs[i])) songs.RemoveAt(i);
}

void UserBeatmaps::SubCmd_LockSong(std::uint32_t songId) {
  if (songId == 0) return;
  auto isIt = [&](const Song& song) { return song.template_id == songId; };
  RemoveAll(Data->beatmaps, isIt);
  RemoveAll(Data->removedBeatmaps, isIt);
}

static void RemoveAt(List<model::BeatmapTO>& songs, int index, const char* what) {
  if (index >= 0 && std::size_t(index) < songs.size()) return songs.RemoveAt(std::size_t(index));
  Logger::WarnCh("BeatMap", "Trying to remove a", what, "from UserBeatmaps with an invalid index:", index,
                 ", length = ", songs.size(), ". Aborting.");
}
void UserBeatmaps::SubCmd_RemoveSongAt(int index) { RemoveAt(Data->beatmaps, index, "song"); }
void UserBeatmaps::SubCmd_RemoveDisabledSongAt(int index) { RemoveAt(Data->disabledBeatmaps, index, "disabled song"); }

void UserBeatmaps::SubCmd_RemoveFTUETempSongs() {
  auto isPlayed = [](const Song& song) {
    return song.PlayedCount > 0 && song.template_() && !IsTutorial(song.template_());
  };
  if (AnyOf(Songs(), isPlayed)) SubCmd_ForceRemoveFTUETempSongs();
}

void UserBeatmaps::SubCmd_ForceRemoveFTUETempSongs() {
  std::size_t before = Songs().size();
  RemoveAll(Data->beatmaps, [](const Song& song) { return IsTutorial(song.template_()); });
  if (Songs().size() != before) events->Dispatch(TutorialBeatmapRemovedEvent{});
}

// ---- Changes of the song configuration

static std::vector<Ptr<model::BeatmapTO>> TakeChangedVersions(const List<model::BeatmapTO>& songs) {
  std::vector<Ptr<model::BeatmapTO>> changed;
  for (model::BeatmapTO& song : songs) {
    const BeatmapTemplate* beatmap = song.template_();
    if (!beatmap || song.Version == GetVersion(beatmap)) continue;
    song.Version = GetVersion(beatmap);
    UserBeatmaps::ResetAllScoring(song);
    changed.push_back(&song);
  }
  return changed;
}

// Takes all wanted songs out of a list, the last one first, and passes each to `handOn`.
static void Take(List<model::BeatmapTO>& from, auto isWanted, auto handOn) {
  for (std::size_t i = from.size(); i-- > 0;) {
    Ptr<model::BeatmapTO> song = &from[i];
    if (!isWanted(*song)) continue;
    from.RemoveAt(i);
    handOn(song);
  }
}

template <class TStep>
void UserBeatmaps::TellOfSongs(const std::vector<std::uint32_t>& ids) {
  if (ids.empty()) return;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongRemoval);
  transaction->AddStep(New<TStep>(Data->Root(), ids));
  transaction->Complete();
}

UserBeatmaps::RemovalResolveComplete UserBeatmaps::ResolveBeatmapAndSongRemoval(
    const BeatmapUsageData& playableSongs, const BeatmapUsageData& disabledSongs) {
  RemovalResolveComplete outcome;
  outcome.ActiveBeatmapsWithChangedVersion = TakeChangedVersions(Data->beatmaps);
  outcome.RemovedBeatmapsWithChangedVersion = TakeChangedVersions(Data->removedBeatmaps);
  outcome.DisabledBeatmapsWithChangedVersion = TakeChangedVersions(Data->disabledBeatmaps);

  auto isPlayable = [&](const Song& song) { return playableSongs.HasBeatmap(song.template_()); };
  auto isDisabled = [&](const Song& song) { return disabledSongs.HasBeatmap(song.template_()); };
  std::vector<std::uint32_t> disabledIds, reenabledIds;

  Take(Data->removedBeatmaps, isPlayable, [&](const Ptr<Song>& song) {
    Logger::LogCh(kRemoval, "Reinstating Beatmap:", song->template_()->idLabel);
    Data->beatmaps.Add(song);
    outcome.ReinstatedBeatmaps.push_back(song);
    events->Dispatch(BeatmapRestoredToCampaignEvent{song->template_()});
  });
  Take(Data->disabledBeatmaps, isPlayable, [&](const Ptr<Song>& song) {
    Logger::LogCh(kRemoval, "Reenabling Beatmap:", song->template_()->idLabel);
    Data->beatmaps.Add(song);
    outcome.ReenabledBeatmaps.push_back(song);
    reenabledIds.push_back(song->template_id);
    events->Dispatch(BeatmapReenabledEvent{song->template_()});
  });

  auto remove = [&](const Ptr<Song>& song) {
    LogRemoval(*song);
    Data->removedBeatmaps.Add(song);
    outcome.BeatmapsRemoved = true;
    ReplaceRemoved(*song, outcome);
  };
  Take(
      Data->beatmaps, [&](const Song& song) { return isDisabled(song) || !isPlayable(song); },
      [&](const Ptr<Song>& song) {
        if (!isDisabled(*song)) return remove(song);
        events->Dispatch(BeatmapDisabledEvent{song->template_()});
        Logger::LogCh(kRemoval, "Song has been disabled:", song->template_()->Song()->idLabel);
        Data->disabledBeatmaps.Add(song);
        outcome.BeatmapsDisabled = true;
        disabledIds.push_back(song->template_id);
      });
  Take(Data->disabledBeatmaps, [&](const Song& song) { return !isDisabled(song) && !isPlayable(song); }, remove);

  TellOfSongs<SongsDisabledTransactionStep>(disabledIds);
  TellOfSongs<SongsReenabledTransactionStep>(reenabledIds);
  return outcome;
}

void UserBeatmaps::LogRemoval(const Song& song) {
  using enum BeatmapRemovedFromCampaignReason;
  BeatmapTemplate* beatmap = song.template_();
  const config::SongTemplate* music = beatmap ? beatmap->Song() : nullptr;
  auto tell = [&](auto reason, const char* text, const auto& which) {
    events->Dispatch(BeatmapRemovedFromCampaignEvent{beatmap, reason});
    Logger::LogCh(kRemoval, text, which);
  };
  if (!beatmap) return tell(BeatmapNull, "Beatmap has become null:", song.template_id);
  if (!music) return tell(SongNull, "Song has become null:", beatmap->Song_id);
  if (music->LegalState != config::LegalState::Approved)
    return tell(SongIsInternal, "Song has been disabled:", music->idLabel);
  if (!IsTutorial(beatmap)) tell(NotInLocalisedCampaign, "Song has been removed as not in campaign:", music->idLabel);
}

// Replaces the song by another one without a message. If there is none, the player can claim a compensation.
void UserBeatmaps::ReplaceRemoved(const Song& song, RemovalResolveComplete& outcome) {
  if (config::BeatmapReplacementTemplate* replacement = GetReplacement(song.template_id)) {
    BeatmapTemplate* beatmap = replacement->NewBeatmap();
    if (!campaignSongs->IsUserPlayable(beatmap) || IsOwned(beatmap)) return;
    Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::BeatmapReplacement);
    auto reward = New<config::BeatmapRewardTemplate>(Data->Root());
    reward->Beatmap_id = beatmap->id;
    rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
    transaction->Complete();
    transactions->MarkAllTransactionStepsSeen(*transaction);
    events->Dispatch(BeatmapSilentlyReplacedEvent{replacement});
    outcome.BeatmapReplacementsPerformed.push_back(replacement);
    return;
  }
  bool wasLent = song.RewardedSource == BeatmapRewardSource::FTUETempSong;
  if (!wasLent && song.template_id != 0 && campaignSongs->ShouldCompensate(song.template_()))
    CreateSongRemovedTransaction(song.template_id);
}

config::BeatmapReplacementTemplate* UserBeatmaps::GetReplacement(std::uint32_t beatmapId) {
  if (!featureFlags->SilentBeatmapReplacementEnabled()) return nullptr;
  if (!beatmapReplacementsById) {
    beatmapReplacementsById.emplace();
    if (gameConfig->CampaignSongsConfig)
      for (auto& row : gameConfig->CampaignSongsConfig->silentBeatmapReplacements)
        if (row.OldBeatmap_id != 0 && campaignSongs->IsUserPlayable(row.NewBeatmap()))
          beatmapReplacementsById->emplace(row.OldBeatmap_id, &row);
  }
  auto found = beatmapReplacementsById->find(beatmapId);
  return found == beatmapReplacementsById->end() ? nullptr : found->second.get();
}

Ref<Transaction> UserBeatmaps::CreateSongRemovedTransaction(std::uint32_t beatmapId) {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongRemoval);
  transaction->AddStep(New<SongRemovedTransactionStep>(Data->Root(), beatmapId));
  transaction->Complete();
  return transaction;
}

}  // namespace lumaro::logic
