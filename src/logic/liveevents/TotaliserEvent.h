#pragma once
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/vantor.model/events.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class SongSelectionCurator;
class UserFtueFlags;
class UserLiveOpsEvents;
class UserVideoAds;

struct TotaliserEventStartedEvent {
  Ptr<BaseLiveOpsEventTemplate> Event;
};
struct TotaliserEventEndedEvent {
  Ptr<BaseLiveOpsEventTemplate> Event;
  int FinalPoints = 0, RewardsClaimed = 0;
};
struct TotaliserEventExtraPointsEvent {
  bool FromAd = false;
  Ptr<BaseLiveOpsEventTemplate> Event;
  Ref<logic::Transaction> Transaction;
  int NumPoints = 0;
  logic::BalanceChanges BalanceChanges;
};

// A totaliser: some notes in selected songs carry items that are worth points. The points lead to a row of rewards.
// Each song counts once, and the selection changes from time to time.
class LiveOpsTotaliserEvent final
    : public LiveOpsEventOf<liveopseventconfig::LiveOpsTotaliserEventTemplate, model::LiveOpsTotaliserEventTO> {
 public:
  using Beatmaps = std::vector<config::BeatmapTemplate*>;

  const config::LiveOpsTotaliserEventSettings& Settings() const { return *settings; }
  TotaliserProgress& Progress() const;
  bool IsBeatmapActive(const config::BeatmapTemplate* beatmap) const;
  Beatmaps GetPlayableBeatmaps() const { return Data().playableBeatmaps(); }
  float ShufflePlayPickChance() const { return Settings().shufflePlayPickChance; }
  int NumberBoostersLeft() const;
  // Null if this song and grade give no bonus.
  const config::TotaliserEventSongEndPointDefinition* GetBonusPointsForFinishingSong(
      const config::BeatmapTemplate& beatmap, const config::Grade* gradeAchieved) const;

  // Replacing the songs early
  bool CanSwapSong() const;         // false: the player has no other song
  bool CanRefreshSongs() const;     // true also if the list has room for songs that were played
  bool FreeToRefreshSongs() const;  // true for the first time
  int PayToRefreshAllSongsCost() const { return FreeToRefreshSongs() ? 0 : Template().refreshAllSongsGemCost; }
  bool CanShowSongSwapAd() const;
  void Cmd_RefreshAllSongs(bool paidRefresh);
  // Returns the new song, or null if there is none.
  config::BeatmapTemplate* Cmd_RefreshBeatmap(const config::BeatmapTemplate* beatmap, bool fromVideoAd);

  // More points for a song that was played, once
  bool CanBoostByVideoAd() const;
  int GetPointsToAddToPlayedBeatmap(const config::BeatmapTemplate& beatmap, float multiplier) const;
  int Cmd_AddPointsToPlayedBeatmap(const config::BeatmapTemplate& beatmap, float multiplier, Transaction& transaction);
  Ref<Transaction> Cmd_VideoAdWatchedForSongPtsBoost(const config::BeatmapTemplate& beatmap);

  bool CanPlayMore() const override { return !Data().playableBeatmaps_id.empty(); }
  bool CanReceiveCheckpointRewards() const override { return true; }
  bool IsBoosted() const override { return NumberBoostersLeft() > 0; }
  assets::EngineAsset* ListElementAsset() const override { return Settings().ListElement(); }
  assets::EngineAsset* SongIntroOverlayAsset() const override { return Settings().songIntroOverlay(); }
  assets::EngineAsset* PlaySongScreenWidgetAsset() const override { return Settings().mainMenuWidget(); }
  int DisplaySortOrder() const override { return Settings().listElementSortOrder; }
  EventsTabRoosterType GetEventTabRoosterType() const override { return EventsTabRoosterType::Special; }
  const char* AnalyticsType() const override { return "TotaliserEvent"; }
  void AddAnalytics(VexorAnalyticEvent& event) const override;
  void AddBalanceAnalytics(VexorAnalyticEvent& event) const;

  void Cmd_EventStarted() override;
  void Cmd_SessionStarted() override;
  void Cmd_EventEnded() override;
  VexorResult CanStartSong(const config::BeatmapTemplate& song) const override;
  void Cmd_OnSongStarted(SongStartedData& play) override;
  void Cmd_OnSongEnded(SongCompletedData& play) override;

 private:
  bool HasSongSwapAdsLeft() const;
  Beatmaps SongsOfThisRound() const;
  void SelectSongs();
  void ReplaceRemovedSongs();
  void RemovePlayable(std::uint32_t song);  // removes it once, because a replacement may have added it again
  void KeepRefreshTimeAhead();
  void GivePoints(int pointsForTiles, int difficultyPoints, Transaction& transaction);
  model::BeatmapAndInt* FindPlayed(const config::BeatmapTemplate& beatmap) const;

  Inject<DiContainer> container;
  Inject<config::LiveOpsTotaliserEventSettings> settings;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<SongSelectionCurator> curator;
  Inject<UserCurrencies> currencies;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserLiveOpsEvents> events;
  Inject<UserVideoAds> ads;
  mutable Ref<TotaliserProgress> progress;
};

}  // namespace lumaro::logic
