/*
 * Runs an event in rounds: the curator selects songs, and the player collects points by finishing
 * them. Data() holds the state of the round, with songs moving from the playable list to the
 * played one, where their points are kept for a later boost. SelectSongs begins a round and resets
 * its played songs and ad counters. Points go through Progress(), and Cmd_EventStarted has to set
 * the first refresh time before the other commands can move it on.
 */
#include "logic/liveevents/TotaliserEvent.h"

#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/liveevents/SongSelectionCurator.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/MathUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/vantor.commands/song.h"

namespace lumaro::logic {

TotaliserProgress& LiveOpsTotaliserEvent::Progress() const {
  // Created on first use and then kept, so that later calls work on the same object, which is tied
  // to this event's record.
  if (!progress) {
    progress = container->Create<TotaliserProgress>();
    progress->Setup(*this, EnsureRecord(Data().totaliserTO, Data().Root()));
  }
  return *progress;
}

bool LiveOpsTotaliserEvent::IsBeatmapActive(const config::BeatmapTemplate* beatmap) const {
  return beatmap && Contains(Data().playableBeatmaps_id, beatmap->id);
}
int LiveOpsTotaliserEvent::NumberBoostersLeft() const {
  return currencies->GetActualValue(Settings().boostersCurrency());
}

const config::TotaliserEventSongEndPointDefinition* LiveOpsTotaliserEvent::GetBonusPointsForFinishingSong(
    const config::BeatmapTemplate& beatmap, const config::Grade* gradeAchieved) const {
  // The first match wins, so the order of the settings matters. An entry without a difficulty or
  // grade fits all of them and hides later ones that are more specific, but the beatmap type has
  // to match in any case.
  for (const config::TotaliserEventSongEndPointDefinition& bonus : Settings().songEndPoints)
    if ((!bonus.Difficulty() || bonus.Difficulty() == GetDifficulty(&beatmap)) &&
        (!bonus.Grade() || bonus.Grade() == gradeAchieved) && bonus.BeatmapType == GetBeatmapType(&beatmap))
      return &bonus;
  return nullptr;
}

void LiveOpsTotaliserEvent::AddBalanceAnalytics(VexorAnalyticEvent& event) const {
  event.Add(AnalyticsNames::TotaliserBoosterBalance, NumberBoostersLeft())
      .Add(AnalyticsNames::TotaliserTokenBalance, Progress().TotalPointsCollected());
}
void LiveOpsTotaliserEvent::AddAnalytics(VexorAnalyticEvent& event) const {
  LiveOpsEvent::AddAnalytics(event);
  AddBalanceAnalytics(event);
}

// ---- The songs

bool LiveOpsTotaliserEvent::FreeToRefreshSongs() const {
  return Template().refreshAllSongsGemCost == 0 || !ftueFlags->IsFlagSet(Settings().ftueFirstSongRefreshFreeFlagUsed());
}

bool LiveOpsTotaliserEvent::CanSwapSong() const {
  const auto& criteria = Template().songSelectionCriteria;
  return criteria && curator->CanSelectOtherThan(*criteria, SongsOfThisRound());
}

bool LiveOpsTotaliserEvent::CanRefreshSongs() const {
  const auto& criteria = Template().songSelectionCriteria;
  // Even with no new song to find, a refresh can help: the curator goes back to excluded songs
  // when it runs short. With room for 5 songs, 3 playable and 2 played, the played ones can
  // return.
  const bool hasRoom = criteria && std::ssize(Data().playableBeatmaps_id) < criteria->numSongs;
  return CanSwapSong() || (hasRoom && !Data().playedBeatmaps.empty());
}

LiveOpsTotaliserEvent::Beatmaps LiveOpsTotaliserEvent::SongsOfThisRound() const {
  Beatmaps songs = GetPlayableBeatmaps();
  for (const model::BeatmapAndInt& played : Data().playedBeatmaps) songs.push_back(played.beatmap());
  return songs;
}

void LiveOpsTotaliserEvent::SelectSongs() {
  // The songs of the old round are passed as exclusions, so this must come before the played list
  // is cleared. Otherwise songs just played could be offered again at once. Without criteria the
  // curator returns no songs and the round is empty.
  Data().set_playableBeatmaps(curator->Cmd_SelectBeatmaps(Template().songSelectionCriteria.get(), SongsOfThisRound()));
  Data().playedBeatmaps.Clear();
  Data().bonusPointAdsViewedSinceSongRefresh = Data().songSwapAdsViewedSinceSongRefresh = 0;
}

void LiveOpsTotaliserEvent::RemovePlayable(std::uint32_t song) {
  auto& playable = Data().playableBeatmaps_id;
  // The song may be gone already, because Cmd_OnSongStarted can remove it before Cmd_OnSongEnded
  // does.
  if (const auto found = std::ranges::find(playable, song); found != playable.end()) playable.erase(found);
}

void LiveOpsTotaliserEvent::KeepRefreshTimeAhead() {
  // Adds whole rounds, rounded up, so the refresh keeps its rhythm. If a round is 100 and the time
  // is 250 late, (250 + 99) / 100 = 3 rounds move it on by 300, which is 50 ahead of now. The
  // check of the round prevents a division by zero.
  std::int64_t late = (time->Timestamp() - Data().nextRefreshTime()).WholeMilliseconds(),
               round = Template().refreshDurationMsecs;
  if (late > 0 && round > 0) Data().nextRefreshTimeMsecs += (late + round - 1) / round * round;
}

void LiveOpsTotaliserEvent::Cmd_RefreshAllSongs(bool paidRefresh) {
  // A paid refresh begins a full round from now, unless the settings keep the old time. Without
  // payment the time changes only if it has passed.
  if (paidRefresh && !Settings().keepSongRefreshTimeWhenSkipping)
    Data().set_nextRefreshTime(time->Timestamp() + Template().refreshDuration());
  KeepRefreshTimeAhead();
  SelectSongs();
}

bool LiveOpsTotaliserEvent::HasSongSwapAdsLeft() const {
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsTotaliserEventSettings);
  return place && Data().songSwapAdsViewedSinceSongRefresh < place->numSongSwapAdsPerSongRefresh;
}

bool LiveOpsTotaliserEvent::CanShowSongSwapAd() const {
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsTotaliserEventSettings);
  return HasSongSwapAdsLeft() && place->enabled && ads->IsRequirementsMet(place->requirement.get());
}

config::BeatmapTemplate* LiveOpsTotaliserEvent::Cmd_RefreshBeatmap(
    const config::BeatmapTemplate* beatmap, bool fromVideoAd) {
  if (!beatmap || (fromVideoAd && !HasSongSwapAdsLeft())) return nullptr;
  if (fromVideoAd) {
    // The ad has been watched, so it is counted and tracked even if no other song is found below.
    ++Data().songSwapAdsViewedSinceSongRefresh;
    auto event = New<VexorAnalyticEvent>(AnalyticsNames::CollectEvent);
    event->Add(AnalyticsNames::RewardSource, "TotaliserEventVideoAdSongSwap")
        .Add(AnalyticsNames::Item, AnalyticsNames::TotaliserSongSwap)
        .Add(AnalyticsNames::ItemQuantity, 1);
    currencies->AddCommonCurrenciesToAnalyticEvent(*event);
    AddAnalytics(*event);
    analytics->Track(event);
  }
  // The search below is dereferenced without a check, so the song must be in the playable list.
  // The new song takes over its position.
  if (!IsBeatmapActive(beatmap)) return nullptr;
  Beatmaps selected = curator->Cmd_SelectBeatmaps(Template().songSelectionCriteria.get(), SongsOfThisRound(), 1);
  if (selected.empty()) return nullptr;
  auto& playable = Data().playableBeatmaps_id;
  *std::find(playable.begin(), playable.end(), beatmap->id) = selected.front()->id;
  return selected.front();
}

// Songs can leave the game while the event runs.
void LiveOpsTotaliserEvent::ReplaceRemovedSongs() {
  Beatmaps songs = GetPlayableBeatmaps();
  std::erase_if(songs, [&](const config::BeatmapTemplate* song) { return !campaignSongs->IsUserPlayable(song); });
  // With 5 stored ids and 4 songs still playable, 1 has to be replaced. The curator may return
  // fewer than that, and then the list stays shorter.
  const int removed = int(Data().playableBeatmaps_id.size() - songs.size());
  if (removed == 0) return;
  // Stored before the selection, because SongsOfThisRound reads this list and the new songs are
  // added to it.
  Data().set_playableBeatmaps(songs);
  for (const config::BeatmapTemplate* other :
       curator->Cmd_SelectBeatmaps(Template().songSelectionCriteria.get(), SongsOfThisRound(), removed))
    Data().playableBeatmaps_id.push_back(other->id);
}

// ---- Points

void LiveOpsTotaliserEvent::GivePoints(int pointsForTiles, int difficultyPoints, Transaction& transaction) {
  // A booster multiplies the points for tiles but not the difficulty points. With a multiplier of
  // 1.5, 100 points for tiles give 50 more. The three amounts are given separately so that each is
  // booked under its own source, and one booster is used up per call.
  bool usesBooster = NumberBoostersLeft() > 0 && Settings().boosterPointsMultiplier > 1;
  int boosted =
      usesBooster ? VexorMath::RoundToInt(Settings().boosterPointsMultiplier * float(pointsForTiles)) - pointsForTiles
                  : 0;
  Progress().Cmd_GivePoints(pointsForTiles, &transaction, RewardSource::TotaliserProgress);
  Progress().Cmd_GivePoints(difficultyPoints, &transaction, RewardSource::TotaliserDifficultyBonus);
  Progress().Cmd_GivePoints(boosted, &transaction, RewardSource::TotaliserBoostBonus);
  if (usesBooster) (void)currencies->TryDecrease(Settings().boostersCurrency(), 1, &transaction);
}

model::BeatmapAndInt* LiveOpsTotaliserEvent::FindPlayed(const config::BeatmapTemplate& beatmap) const {
  for (model::BeatmapAndInt& played : Data().playedBeatmaps)
    if (played.beatmap_id == beatmap.id) return &played;
  return nullptr;
}

int LiveOpsTotaliserEvent::GetPointsToAddToPlayedBeatmap(
    const config::BeatmapTemplate& beatmap, float multiplier) const {
  const model::BeatmapAndInt* played = FindPlayed(beatmap);
  // A value of 120 with a multiplier of 2 gives 240 - 120 = 120 more points. This changes nothing,
  // so it can be used to show the gain beforehand.
  return played && multiplier > 1 ? VexorMath::RoundToInt(float(played->value) * multiplier) - played->value : 0;
}

int LiveOpsTotaliserEvent::Cmd_AddPointsToPlayedBeatmap(
    const config::BeatmapTemplate& beatmap, float multiplier, Transaction& transaction) {
  model::BeatmapAndInt* played = FindPlayed(beatmap);
  if (!played || multiplier <= 1) return 0;
  // Must be worked out before the stored value is cleared, since it is based on that value.
  const int added = GetPointsToAddToPlayedBeatmap(beatmap, multiplier);
  played->value = 0;  // each song can be boosted only once, even if it gives no points
  Progress().Cmd_GivePoints(added, &transaction, RewardSource::TotaliserEventSongPtsBoost);
  return added;
}

bool LiveOpsTotaliserEvent::CanBoostByVideoAd() const {
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsTotaliserEventSettings);
  return place && place->enabled &&
         Data().bonusPointAdsViewedSinceSongRefresh < place->numBonusPointAdsPerSongRefresh &&
         ads->IsRequirementsMet(place->requirement.get());
}

Ref<Transaction> LiveOpsTotaliserEvent::Cmd_VideoAdWatchedForSongPtsBoost(const config::BeatmapTemplate& beatmap) {
  ++Data().bonusPointAdsViewedSinceSongRefresh;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongEnd);
  // Gives 0 if the song was not played in this round or has been boosted before; the event is
  // dispatched all the same. The transaction is completed first, and its balance changes are read
  // afterwards.
  int points = Cmd_AddPointsToPlayedBeatmap(beatmap, Settings().adsPointsBoostMultiplier, *transaction);
  transaction->Complete();
  dispatcher->Dispatch(TotaliserEventExtraPointsEvent{
      /*FromAd=*/true, &Template(), transaction, points, AuditHelpers::GetBalanceChanges(transaction.get())});
  return transaction;
}

// ---- The course of the event

void LiveOpsTotaliserEvent::Cmd_EventStarted() {
  Progress().Cmd_FollowRewards();
  // Counts from the start of the event and not from now, so a player who joins late gets the rest
  // of the current round instead of a full one.
  Data().set_nextRefreshTime(EventStartTime() + Template().refreshDuration());
  KeepRefreshTimeAhead();
  SelectSongs();
  // Points of the previous event do not count for this one. It can still be running if an author has extended it.
  if (config::CurrencyDefinition* points = Settings().pointsCurrency();
      points && points != currencies->HardCurrencyDefinition()) {
    // This has to come before the balance is set to 0, as the points of the other events go with
    // it. The hard currency is exempt, because a reset would take away what the player owns apart
    // from the event.
    for (const Ref<LiveOpsEvent>& event : events->ActiveEvents())
      if (auto* other = dynamic_cast<LiveOpsTotaliserEvent*>(event.get()); other && other != this)
        events->Cmd_OweReachedRewards(*other);
    currencies->Set(points, 0, nullptr);
  }
  dispatcher->Dispatch(TotaliserEventStartedEvent{&Template()});
}

// The stored refresh time can move closer here but not further away, because the smaller of it and
// one full round from now is kept. A round without a length leaves it alone.
void LiveOpsTotaliserEvent::Cmd_SessionStarted() {
  Progress().Cmd_FollowRewards();
  // An author may have shortened the rounds.
  if (const TimeSpan round = Template().refreshDuration(); round > TimeSpan())
    Data().set_nextRefreshTime(std::min(Data().nextRefreshTime(), time->Timestamp() + round));
  ReplaceRemovedSongs();
}

void LiveOpsTotaliserEvent::Cmd_EventEnded() {
  int claimed = int(Progress().FindIndexes(TotaliserProgress::CollectionState::Collected).size());
  dispatcher->Dispatch(TotaliserEventEndedEvent{&Template(), Progress().TotalPointsCollected(), claimed});
}

VexorResult LiveOpsTotaliserEvent::CanStartSong(const config::BeatmapTemplate& song) const {
  return IsBeatmapActive(&song)
             ? VexorResult()
             : VexorResult::CreateFail(ErrorCodes::TotaliserEvent_NotPlayableBeatmap,
                                       Concat("Beatmap '", song.idLabel, "' not in playable list"));
}

void LiveOpsTotaliserEvent::Cmd_OnSongStarted(SongStartedData& play) {
  // If the player left a song before, this song must be finished.
  if (Data().totalUnfinishedBeatmapsCount > 0) RemovePlayable(play.StartAudit->song_id);
  // Raised after the check, so that a start does not count itself. A first song that is left stays
  // playable, but the count is then 1, so the next song leaves the list when it starts and cannot
  // be started again.
  ++Data().totalUnfinishedBeatmapsCount;
  if (Data().firstSongPlayedTimeMsecs == 0) Data().set_firstSongPlayedTime(time->Timestamp());
}

void LiveOpsTotaliserEvent::Cmd_OnSongEnded(SongCompletedData& play) {
  config::BeatmapTemplate& song = *play.BeatmapTemplate();
  // Takes back one start. If an earlier song was left, the count stays above 0, and the stricter
  // rule in Cmd_OnSongStarted goes on for later songs.
  --Data().totalUnfinishedBeatmapsCount;
  RemovePlayable(song.id);
  // A song that is not completed is used up too: it leaves the playable list and enters the played
  // one with 0 points.
  bool isFinished = play.Data->resultType == commands::SongResultType::TotallyComplete;
  const auto* definition = isFinished ? GetBonusPointsForFinishingSong(song, play.GradeAchieved.get()) : nullptr;
  int tiles = isFinished ? play.Data->eventPoints : 0, bonus = definition ? definition->Value : 0;
  if (tiles > 0) GivePoints(tiles, bonus, *play.Transaction);
  auto played = New<model::BeatmapAndInt>(Data().Root());
  played->beatmap_id = song.id;
  // Added in 64 bits and then capped, because the sum of two large int values could overflow.
  played->value = int(std::min<std::int64_t>(std::int64_t(tiles) + bonus, std::numeric_limits<int>::max()));
  Data().playedBeatmaps.Add(played);
  ++Data().totalPlayedBeatmapsCount;
  ads->Data().TotaliserEventBoosterVideoAdOffered = CanBoostByVideoAd();
}

}  // namespace lumaro::logic
