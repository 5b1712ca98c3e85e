/*
 * Gives the player a rolled list of owned songs and a limited number of attempts. The attempts
 * done are not stored but worked out from two lists: a start puts the song in the incomplete list,
 * unless the settings ignore unfinished songs, and its end moves it to the completed one. After an
 * end the songs are rolled again while attempts remain, or else cleared. A watched video ad adds
 * an attempt and also rolls again.
 */
#include "logic/liveevents/SongShuffleEvent.h"

#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/SongSelectionWeightingUtils.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserRandoms.h"
#include "logic/profile/UserRoosters.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/utilities/MathUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/vantor.commands/song.h"

namespace lumaro::logic {

static constexpr std::size_t kSpareSongs = 3;  // so that there is still a random choice

// A running song is in the incomplete list too, so it can already count. With 1 allowed, 3
// incomplete and 1 completed, 2 + 1 = 3 attempts are done, or fewer if fewer were given. A
// negative setting means that unfinished songs cost nothing.
int LiveOpsSongShuffleEvent::NumAttemptsDone() const {
  int allowed = settings->maxIncompleteSongsAllowed;
  int brokenOff = allowed < 0 ? 0 : std::max(0, int(Data().incompleteBeatmaps_id.size()) - allowed);
  return std::min(NumAttemptsGiven(), brokenOff + int(Data().completedBeatmaps_id.size()));
}

std::optional<float> LiveOpsSongShuffleEvent::FindMultiplier(const config::SongDifficulty* difficulty) const {
  for (const config::DifficultyAndFloat& entry : settings->pointMultiplierByDifficulties)
    if (entry.Difficulty() == difficulty) return entry.Value;
  return std::nullopt;
}

float LiveOpsSongShuffleEvent::GetPointsMultiplierForSong(const config::BeatmapTemplate& beatmap) const {
  return FindMultiplier(GetDifficulty(&beatmap)).value_or(1);
}

bool LiveOpsSongShuffleEvent::MultiplierDifferentToNormalDifficulty(float multiplier) const {
  const config::SongDifficulty* normal =
      gameConfig->CommonDefines ? gameConfig->CommonDefines->NormalDifficulty() : nullptr;
  // If the normal difficulty has no entry, the empty optional is unequal to any number, which
  // gives true.
  return !normal || FindMultiplier(normal) != multiplier;
}

EventsTabRoosterType LiveOpsSongShuffleEvent::GetEventTabRoosterType() const {
  return settings->showNewRoosterIfPlaysLeft && CanPlayMore()
             ? EventsTabRoosterType::Daily
             : EventsTabRoosterType::None;
}

bool LiveOpsSongShuffleEvent::HasAdsLeft() const {
  const auto* place = ads->Settings(&UserVideoAds::Profile::songChoiceEventSettings);
  return place && Data().videoAdsExtraTries < place->maxExtraTriesPerEvent;
}

bool LiveOpsSongShuffleEvent::CanWatchVideoAd() const {
  const auto* place = ads->Settings(&UserVideoAds::Profile::songChoiceEventSettings);
  // HasAdsLeft has to come first, because it also rules out missing settings before they are read.
  return HasAdsLeft() && place->enabled && ads->IsRequirementsMet(place->canShowRequirement.get());
}

void LiveOpsSongShuffleEvent::Cmd_VideoAdWatched() {
  // Slot 0 means that no song has been recorded yet, so there is nothing to extend.
  if (SlotId() == 0 || !HasAdsLeft()) return;
  ++Data().videoAdsExtraTries;
  Cmd_RerollSongs();
}

// Leaves out songs that events have offered recently, and songs of which the player has a better version.
void LiveOpsSongShuffleEvent::Cmd_RerollSongs() {
  Data().pickedBeatmaps_id.clear();
  std::size_t count = std::size_t(std::max(0, Template().numSongs));
  std::vector<config::BeatmapTemplate*> pool;
  for (const model::BeatmapTO& song : beatmaps->Songs())
    if (song.template_()) pool.push_back(song.template_());
  std::vector<config::BeatmapTemplate*> recent = events->RecentBeatmapRolls();
  // Recent songs are dropped only if plenty remain. With numSongs 3 and 10 recent songs the pool
  // must exceed 16, so at least 7 songs survive this step.
  if (count + recent.size() + kSpareSongs < pool.size())
    std::erase_if(pool, [&](auto* song) { return Contains(recent, song); });
  std::erase_if(pool, [&](auto* song) {
    return GetBeatmapType(song) == BeatmapVariantType::Regular &&
           beatmaps->IsOwned(deluxeBeatmaps->GetDeluxeVersion(song));
  });
  // Counts tries rather than songs, so the loop ends even if no song can be chosen; the roll is
  // then shorter.
  for (std::size_t left = std::min(count, pool.size()); left > 0; --left) {
    VexorRandom random(randoms->GetNextRandomSongSeed());
    config::BeatmapTemplate* song =
        SongSelectionWeightingUtils::ChooseWeightedTemplate(pool, SongSelectionWeightingUtils::dailyShuffle, random);
    if (!song) continue;
    std::erase(pool, song);
    Data().pickedBeatmaps_id.push_back(song->id);
    events->Cmd_AddSongToRecentReroll(*song);
  }
}

// ---- Playing

VexorResult LiveOpsSongShuffleEvent::CanStartSong(const config::BeatmapTemplate&) const {
  if (CanPlayMore()) return {};
  return VexorResult::CreateFail(
      ErrorCodes::SongShuffleEvent_CanNotPlaySong,
      Concat("No attempts left to play LiveOpsSongShuffleEvent. ", NumAttemptsDone(), " of ", NumAttemptsGiven()));
}

void LiveOpsSongShuffleEvent::Cmd_OnSongStarted(SongStartedData& play) {
  // Must be asked before the song is recorded. With 3 plays, 2 done and no unfinished songs
  // allowed, the answer is no; after recording, the same song would look like an extra try.
  bool isExtraTry = WillThisBeExtraVideoAdTry();
  if (settings->maxIncompleteSongsAllowed >= 0) Data().incompleteBeatmaps_id.push_back(play.StartAudit->song_id);
  play.BeatmapStartAnalyticEvent->Add(AnalyticsNames::live_event_slot_id, SlotId());
  if (isExtraTry) play.BeatmapStartAnalyticEvent->Add(AnalyticsNames::live_event_rewarded_type, "VideoAd");
}

void LiveOpsSongShuffleEvent::Cmd_OnSongEnded(SongCompletedData& play) {
  config::BeatmapTemplate& song = *play.BeatmapTemplate();
  auto& incomplete = Data().incompleteBeatmaps_id;
  // Removes a single entry, since the same song may have been left several times. If starts are
  // recorded, moving the song between the lists leaves SlotId as it was at the start.
  if (auto started = std::find(incomplete.begin(), incomplete.end(), song.id); started != incomplete.end())
    incomplete.erase(started);
  // Asked between the removal and the new entry, while this song counts in neither list. So the
  // rooster is added by the song that uses up the last attempt, and not by one that ends later.
  bool hadTries = CanPlayMore();
  Data().completedBeatmaps_id.push_back(song.id);
  play.BeatmapEndAnalyticEvent->Add(AnalyticsNames::live_event_slot_id, SlotId());
  play.Transaction->SetCustomAnalyticSourceForType(TypeOf<CurrencyTransactionStep>(), "DailyShuffle");
  // A difficulty without an entry gives 1, so the event pays for it too; below 1 the usual season
  // points stay in force. A multiplier of 1.5 and a usual payout of 20 give 30.
  if (float multiplier = GetPointsMultiplierForSong(song); multiplier >= 1) {
    int usual = seasons->GetPointsPayoutForSongDifficultyAndGrade(GetDifficulty(&song), play.GradeAchieved.get());
    int points = VexorMath::RoundToInt(multiplier * float(usual));
    play.CanRewardSeasonPoints = false;  // this event gives them instead
    Data().pointsEarned += points;
    if (points > 0) seasonCmds->Cmd_RewardPoints(points, play.Transaction.get());
  }
  if (CanPlayMore()) return Cmd_RerollSongs();
  Data().pickedBeatmaps_id.clear();
  if (hadTries) roosters->Cmd_Add(GetCompleteNotSeenRoosterQuery());
}

}  // namespace lumaro::logic
