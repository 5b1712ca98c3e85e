#include "logic/liveevents/LeaderboardEvent.h"

#include "data/ProtoInput.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/random/VexorMath.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/SavedPlaces.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// In seconds. The song may have been selected shortly before the end.
static constexpr int kStartTimeAllowance = 10;
static constexpr TimeSpan kTimeForResult = TimeSpan::FromMilliseconds(15'000);  // the time before the room ends

// ---- Segments

int LiveOpsLeaderboardEvent::GetSegmentIndexNow() const {
  double total = double((EventEndTime() - EventStartTime()).WholeMilliseconds());
  if (total < 1) return 0;
  // after the end, the last one remains
  double elapsed = std::clamp(double((time->Timestamp() - EventStartTime()).WholeMilliseconds()), 0.0, total - 1);
  return int(elapsed / total * double(Template().segments.size()));
}

const LiveOpsLeaderboardEvent::Segment* LiveOpsLeaderboardEvent::GetSegmentNow() const {
  std::size_t index = std::size_t(GetSegmentIndexNow());
  return index < Template().segments.size() ? &Template().segments[index] : nullptr;
}

DateTime LiveOpsLeaderboardEvent::GetSegmentIndexStartTime(int segmentIndex) const {
  return GetSegmentIndexStartTime(EventStartTime(), EventEndTime(), Template().segments.size(), segmentIndex);
}
DateTime LiveOpsLeaderboardEvent::GetSegmentIndexStartTime(
    DateTime startTime, DateTime endTime, std::size_t numSegments, int segmentIndex) {
  const double segment =
      double((endTime - startTime).WholeMilliseconds()) / double(std::max<std::size_t>(1, numSegments));
  return startTime + TimeSpan::FromMilliseconds(std::int64_t(segment * segmentIndex));
}

const LiveOpsLeaderboardEvent::BeatmapSet* LiveOpsLeaderboardEvent::GetBeatmapSetInCurrentSegment(
    const config::BeatmapTemplate& beatmap) const {
  if (const Segment* segment = GetSegmentNow())
    for (const BeatmapSet& set : segment->beatmaps)
      if (set.beatmap_id == beatmap.id) return &set;
  return nullptr;
}

// ---- The room

bool LiveOpsLeaderboardEvent::CanPlayMoreWithTimeLenientTest(int lenientSeconds) const {
  return Data().leaderboardBeatmap() && NumAttemptsLeft() >= 1 && !Data().leaderboardEnded &&
         time->Timestamp() < LeaderboardWrapUpStartTime() + TimeSpan::FromMilliseconds(1000 * lenientSeconds);
}

commands::ShowdownPlayerEntry& LiveOpsLeaderboardEvent::EnsureLatestPlayerDataInShowdownTO(ShowdownTO& room) const {
  Ptr<commands::ShowdownPlayerEntry> mine = ShowdownUtils::Find(room, playerData->Clide());
  if (!mine) {
    mine = New<commands::ShowdownPlayerEntry>(room.Root());
    mine->clide = playerData->Clide();
    mine->status = Data().playerStatus;
    mine->skillPercent3dp = Data().skillPercent3dp;
    room.players.Add(mine);
  }
  if (const config::BeatmapTemplate* song = Data().leaderboardBeatmap())
    ShowdownUtils::SetScore(mine->scores, *song, BestScoreInt(), /*keepHighest=*/true);
  return *mine;
}

std::optional<LiveOpsEventSongExpiryInfo> LiveOpsLeaderboardEvent::GetSongPlayExpiryInfo() const {
  if (!InAnActiveLeaderboard()) return {};
  return LiveOpsEventSongExpiryInfo{
      Data().leaderboardEndTime() - Settings().pauseScreenShowCountDownFrom(),
      Data().leaderboardEndTime() - kTimeForResult};
}

EventsTabRoosterType LiveOpsLeaderboardEvent::GetEventTabRoosterType() const {
  if (InAnActiveLeaderboard() || GachaClaimTicketsLeft() >= TicketsRequiredPerPull())
    return EventsTabRoosterType::Special;
  bool canJoin = Data().leaderboardSegmentIndex != GetSegmentIndexNow() && time->Timestamp() < EventEndTime();
  return canJoin ? EventsTabRoosterType::Special : EventsTabRoosterType::None;
}

void LiveOpsLeaderboardEvent::AddAnalytics(VexorAnalyticEvent& event) const {
  LiveOpsEvent::AddAnalytics(event);
  event.Add(AnalyticsNames::live_event_index, Data().leaderboardSegmentIndex);
  if (!LeaderboardId().empty()) event.Add(AnalyticsNames::live_event_room_id, LeaderboardId());
}
void LiveOpsLeaderboardEvent::AddTrackingData(Transaction& transaction) const {
  LiveOpsEvent::AddTrackingData(transaction);
  transaction.GetOrCreateLiveEventTrackingData().event_index = Data().leaderboardSegmentIndex;
  transaction.GetOrCreateLiveEventTrackingData().event_room_id = LeaderboardId();
}

// ---- Prices and rewards

config::CurrencyDefinition* LiveOpsLeaderboardEvent::BuySongCurrency() const {
  config::CurrencyDefinition* currency = Settings().defaultSongCost ? Settings().defaultSongCost->currency() : nullptr;
  return currency ? currency : currencies->HardCurrencyDefinition();
}

bool LiveOpsLeaderboardEvent::CanGetSongAsFreeFtueSong() const {
  return Settings().ftureFirstFreeSongGivenFlag() && !ftueFlags->IsFlagSet(Settings().ftureFirstFreeSongGivenFlag());
}
bool LiveOpsLeaderboardEvent::CanBuySong(const BeatmapSet& set) const {
  return GetBeatmapType(set.beatmap()) == BeatmapVariantType::Regular && !purchases->IsTrackingBeatmap(set.beatmap()) &&
         (set.canBuy || CanGetSongAsFreeFtueSong());
}

int LiveOpsLeaderboardEvent::GachaClaimTicketsLeft() const { return currencies->GetActualValue(TicketCurrency()); }

LiveOpsLeaderboardEvent::TicketPrice LiveOpsLeaderboardEvent::CalculateBuyTicketAmounts(
    const config::CountAndPrice& option) const {
  int needed = option.count * TicketsRequiredPerPull(), missing = std::max(1, needed - GachaClaimTicketsLeft());
  return {missing, VexorMath::FloorToInt(float(option.price) / float(std::max(1, needed)) * float(missing))};
}

int LiveOpsLeaderboardEvent::GetTicketRewardCountForPosition(int position) const {
  const config::PositionAndCount* tier = nullptr;
  for (const config::PositionAndCount& each : Template().rewardTiers)
    if (position >= 1 && each.position <= position && (!tier || each.position >= tier->position)) tier = &each;
  return tier ? std::max(0, tier->count) : 0;
}

bool LiveOpsLeaderboardEvent::UniqueRewardClaimable(config::BaseRewardTemplate& reward) const {
  return Template().gachaRewards &&
         tieredGachas->UniqueRewardClaimable(*Template().gachaRewards, Data().gachaData.get(), reward);
}

// ---- Features for ads

template <class T> static bool CanWatch(
    const UserVideoAds& ads, const T* place, const model::CounterIntervalStateTO* state) {
  return place && place->enabled && ads.IsRequirementsMet(place->canShowRequirement.get()) &&
         ads.CanShowBasedOnInterval(state, place->cooldownSettings.get());
}
bool LiveOpsLeaderboardEvent::CanWatchAdForExtraTurn() const {
  return CanWatch(*ads, ads->Settings(&UserVideoAds::Profile::liveOpsLeaderboardExtraTurnSettings),
                  Data().extraTurnVideoAdCounterState.get());
}
bool LiveOpsLeaderboardEvent::CanWatchAdToBuyPrizeToken() const {
  return CanWatch(*ads, ads->Settings(&UserVideoAds::Profile::liveOpsLeaderboardBuyPrizeTokenSettings),
                  Data().videoAdForTokenCounterState.get());
}

bool LiveOpsLeaderboardEvent::Cmd_VideoAdWatchedForExtraTurn() {
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsLeaderboardExtraTurnSettings);
  if (NumAttemptsLeft() >= 1 || !place ||
      !ads->Cmd_UpdatedBasedOnInterval(*Data().extraTurnVideoAdCounterState, place->cooldownSettings.get()))
    return false;
  ++Data().attemptsLeft;
  dispatcher->Dispatch(BuyAttemptForLeaderboardEvent{Template().idLabel, &Template(), /*WasForVideoAd=*/true, {}});
  return true;
}

bool LiveOpsLeaderboardEvent::Cmd_VideoAdWatchedToBuyExtraToken() {
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsLeaderboardBuyPrizeTokenSettings);
  return place && ads->Cmd_UpdatedBasedOnInterval(*Data().videoAdForTokenCounterState, place->cooldownSettings.get());
}

// ---- The course of the event

void LiveOpsLeaderboardEvent::EnsureRecords() {
  DrovikRoot& root = Data().Root();
  EnsureRecord(Data().extraTurnVideoAdCounterState, root);
  EnsureRecord(Data().videoAdForTokenCounterState, root);
  EnsureRecord(Data().gachaData, root);
  EnsureRecord(Data().playerStatus, root);
}

// An author can change the prizes that can be won only once.
void LiveOpsLeaderboardEvent::FollowPrizes() {
  if (!Template().gachaRewards || !Template().gachaRewards->uniqueTier) return;
  SavedPlaces::Rewards prizes;
  for (const config::BaseRewardTemplate& prize : Template().gachaRewards->uniqueTier->rewards)
    prizes.push_back(SavedPlaces::Describe(/*pointsRequired=*/0, &prize));
  SavedPlaces(Data().gachaData->knownUniqueRewards, std::move(prizes))
      .Follow(Data().gachaData->claimedUniqueRewardIndexes);
}

void LiveOpsLeaderboardEvent::SetTickets(int count) {
  if (GachaClaimTicketsLeft() == count) return;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEvent);
  currencies->Set(TicketCurrency(), count, transaction.get());
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
}

// The player keeps the tickets that earlier events have left to them.
void LiveOpsLeaderboardEvent::Cmd_EventStarted() {
  Data().leaderboardSegmentIndex = -1;
  EnsureRecords();
  FollowPrizes();
  if (!TicketCurrency() || TicketCurrency() == currencies->HardCurrencyDefinition()) return;
  int tickets = GachaClaimTicketsLeft() + Template().initialTickets;
  if (const config::FtueFlag* firstSpin = Settings().ftureFirstFreeSpinGivenFlag();
      firstSpin && !ftueFlags->IsFlagSet(firstSpin)) {
    ftueFlags->SetFlag(firstSpin);
    tickets = std::max(tickets, TicketsRequiredPerPull());
  }
  SetTickets(tickets);
}

// Tickets remain valid until the last event that uses them has ended. What is too little for a pull could not be used,
// so it remains for the next event. So do all tickets of a player who has not taken part, because the game asks only
// the others to use their tickets.
void LiveOpsLeaderboardEvent::Cmd_EventEnded() {
  const bool tookPart = Data().leaderboardSegmentIndex >= 0;
  if (!tookPart || !TicketCurrency() || TicketCurrency() == currencies->HardCurrencyDefinition()) return;
  bool isStillUsed = AnyOf(events->ActiveEvents(), [&](const Ref<LiveOpsEvent>& event) {
    auto* other = dynamic_cast<LiveOpsLeaderboardEvent*>(event.get());
    return other && other->TicketCurrency() == TicketCurrency() && !other->CanEndEventNow();
  });
  if (!isStillUsed) SetTickets(GachaClaimTicketsLeft() % std::max(1, TicketsRequiredPerPull()));
}

// An author can remove segments. If the song of the player's room has left the game, the room is gone. A score in it
// can no longer be ranked, so it gives the tickets of the first place. A player without a room may join one, also if
// the server has failed to find one before.
void LiveOpsLeaderboardEvent::SettleRoom() {
  const int now = GetSegmentIndexNow();
  int& joined = Data().leaderboardSegmentIndex;
  joined = std::min(joined, now);
  if (InAnActiveLeaderboard() && !beatmaps->IsOwned(Data().leaderboardBeatmap())) {
    if (BestScoreInt() > 0 && TicketCurrency())
      SetTickets(GachaClaimTicketsLeft() + GetTicketRewardCountForPosition(1));
    Data().bestScore = nullptr;
    Data().leaderboardId.clear();
    Data().leaderboardBeatmap_id = 0;
    Data().attemptsLeft = Data().incompleteAttempts = 0;
  }
  if (LeaderboardId().empty()) joined = std::min(joined, now - 1);
}

void LiveOpsLeaderboardEvent::Cmd_SessionStarted() {
  EnsureRecords();
  FollowPrizes();
  SettleRoom();
  CounterIntervalSystem::Cmd_SessionStarted(*Data().extraTurnVideoAdCounterState);
  CounterIntervalSystem::Cmd_SessionStarted(*Data().videoAdForTokenCounterState);
  if (time->Timestamp() < Data().leaderboardEndTime()) ClearPlayingStatus();
}

VexorResult LiveOpsLeaderboardEvent::CanStartSong(const config::BeatmapTemplate& song) const {
  if (!CanPlayMoreWithTimeLenientTest(kStartTimeAllowance))
    return VexorResult::CreateFail(
        ErrorCodes::SongLeaderboardEvent_CanNotPlaySong,
        Concat("Can not play more LiveOpsLeaderboardEvent. attempts: ", NumAttemptsLeft(), " of ",
               Template().numAttempts, ", timeNow:", time->Timestamp().ToString(),
               ", wrapUpStartTime: ", LeaderboardWrapUpStartTime().ToString()));
  const config::BeatmapTemplate& expected = *Data().leaderboardBeatmap();
  if (song.id == expected.id) return {};
  return VexorResult::CreateFail(
      ErrorCodes::SongLeaderboardEvent_CanNotPlaySong,
      Concat("Invalid beatmap, expecting ", expected.idLabel, " but it was ", song.idLabel));
}

void LiveOpsLeaderboardEvent::Cmd_OnSongStarted(SongStartedData&) {
  --Data().attemptsLeft;
  ++Data().incompleteAttempts;
  EnsureRecords();
  Data().playerStatus->set_gameStartedTime(time->TimestampWithoutCheatTime());
  rooms->SetStatus(LeaderboardId(), *Data().playerStatus);
}

void LiveOpsLeaderboardEvent::Cmd_OnSongEnded(SongCompletedData& play) {
  --Data().incompleteAttempts;
  ClearPlayingStatus();
  const bool isBest = !Data().bestScore || play.BeatmapScore().absoluteScore > BestScoreInt();
  if (isBest && time->Timestamp() < Data().leaderboardEndTime()) SetBestScore(DeepCopy(play.BeatmapScore()));
}

void LiveOpsLeaderboardEvent::SetBestScore(Ptr<config::BeatmapScore> score) {
  Data().bestScore = std::move(score);
  dispatcher->Dispatch(
      ShowdownUserScoreChangedEvent{this, LeaderboardId(), Data().leaderboardBeatmap(), BestScoreInt()});
}

void LiveOpsLeaderboardEvent::Cmd_CheatSetScore(int score) {
  const config::SongDifficulty* difficulty = GetDifficulty(Data().leaderboardBeatmap());
  score = std::min(score, GradingSystem::GetAbsoluteMaxScoreForDifficulty(*gameConfig, difficulty));
  if (score >= BestScoreInt())
    SetBestScore(BeatmapScoreExtensions::CreateFromAbsoluteScore(score, difficulty, *gameConfig));
}

void LiveOpsLeaderboardEvent::ClearPlayingStatus() {
  if (!InAnActiveLeaderboard() || !Data().playerStatus || Data().playerStatus->gameStartedTimeMsecs == 0) return;
  Data().playerStatus->gameStartedTimeMsecs = 0;
  rooms->SetStatus(LeaderboardId(), *Data().playerStatus);
}

void LiveOpsLeaderboardEvent::Cmd_SetStatus(Ptr<commands::ShowdownPlayerStatus> status) {
  Data().playerStatus = std::move(status);
  rooms->SetStatus(LeaderboardId(), *Data().playerStatus);
}

}  // namespace lumaro::logic
