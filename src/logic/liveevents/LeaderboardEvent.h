#pragma once
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/Showdown.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/vantor.model/events.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class TieredGachasSystem;
class UserBeatmaps;
class UserCurrencies;
class UserFtueFlags;
class UserLiveOpsEvents;
class UserPurchasingV2;
class UserTransactions;
class UserVideoAds;
class VexorPlayerData;

class LiveOpsLeaderboardEvent;
struct ShowdownStateChanged {
  Ref<LiveOpsLeaderboardEvent> Event;
};
struct ShowdownUserScoreChangedEvent {
  Ref<LiveOpsLeaderboardEvent> Game;
  std::string ShowdownId;
  Ptr<config::BeatmapTemplate> Beatmap;
  int Score = 0;
};
struct BuyAttemptForLeaderboardEvent {
  std::string EventTemplateIdLabel;
  Ptr<BaseLiveOpsEventTemplate> EventTemplate;
  bool WasForVideoAd = false;
  logic::BalanceChanges BalanceChanges;
};

// A contest. The event's time is divided into segments, and each segment has its own songs. With one of these songs,
// the player joins a room, once in each segment, and has a few attempts. When the room ends, the player's rank gives
// tickets for a wheel of prizes.
class LiveOpsLeaderboardEvent final
    : public LiveOpsEventOf<liveopseventconfig::LiveOpsLeaderboardEventTemplate, model::LiveOpsLeaderboardEventTO> {
 public:
  using BeatmapSet = liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet;
  using Segment = liveopseventconfig::LiveOpsLeaderboardEventSegement;
  const config::LiveOpsLeaderboardEventSettings& Settings() const { return *settings; }

  // The segments
  int GetSegmentIndexNow() const;
  const Segment* GetSegmentNow() const;
  DateTime GetSegmentIndexStartTime(int segmentIndex) const;
  // For an event in which the player does not take part yet.
  static DateTime GetSegmentIndexStartTime(
      DateTime startTime, DateTime endTime, std::size_t numSegments, int segmentIndex);
  DateTime GetSegmentIndexEndTime(int segmentIndex) const { return GetSegmentIndexStartTime(segmentIndex + 1); }
  const BeatmapSet* GetBeatmapSetInCurrentSegment(const config::BeatmapTemplate& beatmap) const;

  // The room
  const std::string& LeaderboardId() const { return Data().leaderboardId; }
  bool InAnActiveLeaderboard() const { return !LeaderboardId().empty() && !Data().leaderboardEnded; }
  // The player may leave one song without losing the attempt.
  int NumAttemptsLeft() const { return Data().attemptsLeft + std::min(Data().incompleteAttempts, 1); }
  int BestScoreInt() const { return Data().bestScore ? Data().bestScore->absoluteScore : 0; }
  // No new play may start after this.
  DateTime LeaderboardWrapUpStartTime() const { return Data().leaderboardEndTime() - Settings().wrapUpDuration(); }
  bool CanPlayMoreWithTimeLenientTest(int lenientSeconds) const;
  bool CanEndLeaderboardNow() const {
    return InAnActiveLeaderboard() && time->Timestamp() >= Data().leaderboardEndTime();
  }
  commands::ShowdownPlayerEntry& EnsureLatestPlayerDataInShowdownTO(ShowdownTO& room) const;

  // Buying songs, attempts and tickets
  config::CurrencyDefinition* BuySongCurrency() const;
  bool CanGetSongAsFreeFtueSong() const;
  bool CanBuySong(const BeatmapSet& set) const;
  int GetBuySongCost(const BeatmapSet& set) const { return CanGetSongAsFreeFtueSong() ? 0 : std::max(0, set.buyCost); }
  config::CurrencyDefinition* TicketCurrency() const {
    return Template().spinTicketCost ? Template().spinTicketCost->currency() : nullptr;
  }
  int TicketsRequiredPerPull() const { return Template().spinTicketCost ? Template().spinTicketCost->amount : 1; }
  int GachaClaimTicketsLeft() const;
  struct TicketPrice {
    int numTickets = 0, gemCost = 0;
  };
  // The player's tickets reduce the price.
  TicketPrice CalculateBuyTicketAmounts(const config::CountAndPrice& option) const;
  int GetTicketRewardCountForPosition(int position) const;
  bool UniqueRewardClaimable(config::BaseRewardTemplate& reward) const;

  // Features for ads
  bool CanWatchAdForExtraTurn() const;
  bool CanWatchAdToBuyPrizeToken() const;
  bool Cmd_VideoAdWatchedForExtraTurn();
  bool Cmd_VideoAdWatchedToBuyExtraToken();  // returns false if it was not allowed; the caller gives the ticket

  bool CanPlayMore() const override { return CanPlayMoreWithTimeLenientTest(0); }
  bool CanEndEventNow() const override {
    return EventEndTime() + Template().eventEndedCooloffDuration() < time->Timestamp();
  }
  std::optional<LiveOpsEventSongExpiryInfo> GetSongPlayExpiryInfo() const override;
  assets::EngineAsset* ListElementAsset() const override { return Settings().listElement(); }
  assets::EngineAsset* SongIntroOverlayAsset() const override { return Settings().songIntroOverlay(); }
  assets::EngineAsset* PlaySongScreenWidgetAsset() const override { return Settings().playSongScreenWidget(); }
  int DisplaySortOrder() const override { return Settings().shopCategoryOrdering; }
  EventsTabRoosterType GetEventTabRoosterType() const override;
  const char* AnalyticsType() const override { return "Leaderboard"; }
  void AddAnalytics(VexorAnalyticEvent& event) const override;
  void AddTrackingData(Transaction& transaction) const override;

  void Cmd_EventStarted() override;
  void Cmd_EventEnded() override;
  void Cmd_SessionStarted() override;
  VexorResult CanStartSong(const config::BeatmapTemplate& song) const override;
  void Cmd_OnSongStarted(SongStartedData& play) override;
  void Cmd_OnSongEnded(SongCompletedData& play) override;
  void Cmd_OnSongTimedOut() override { ClearPlayingStatus(); }
  void Cmd_CheatSetScore(int score);                               // never lower than the best score
  void Cmd_SetStatus(Ptr<commands::ShowdownPlayerStatus> status);  // tells the room
  void DispatchStateChanged() { dispatcher->Dispatch(ShowdownStateChanged{this}); }

 private:
  void EnsureRecords();
  void FollowPrizes();
  void SettleRoom();
  void ClearPlayingStatus();
  void SetBestScore(Ptr<config::BeatmapScore> score);
  void SetTickets(int count);

  Inject<config::LiveOpsLeaderboardEventSettings> settings;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IShowdownMultiplayerProvider> rooms;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<TieredGachasSystem> tieredGachas;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserLiveOpsEvents> events;
  Inject<UserPurchasingV2> purchases;
  Inject<UserTransactions> transactions;
  Inject<UserVideoAds> ads;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
