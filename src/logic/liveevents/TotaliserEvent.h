#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/transactions/Transaction.h"

namespace lumaro::logic {

class SongSelectionCurator;
class UserFtueFlags;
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

// Some of the player's songs have tiles that are worth points. The points lead along a row of rewards. A song counts
// once; from time to time there are others.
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
  // none: this song and grade bring no bonus
  const config::TotaliserEventSongEndPointDefinition* GetBonusPointsForFinishingSong(
      const config::BeatmapTemplate& beatmap, const config::Grade* gradeAchieved) const;

  // Other songs before their time
  bool FreeToRefreshSongs() const;  // the first time
  int PayToRefreshAllSongsCost() const { return FreeToRefreshSongs() ? 0 : Template().refreshAllSongsGemCost; }
  bool CanShowSongSwapAd() const;
  void Cmd_RefreshAllSongs(bool paidRefresh);
  // its successor; none: there is none
  config::BeatmapTemplate* Cmd_RefreshBeatmap(const config::BeatmapTemplate* beatmap, bool fromVideoAd);

  // More points for a song that has been played, once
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
  void Cmd_SessionStarted() override { Progress(); }
  void Cmd_EventEnded() override;
  VexorResult CanStartSong(const config::BeatmapTemplate& song) const override;
  void Cmd_OnSongStarted(SongStartedData& play) override;
  void Cmd_OnSongEnded(SongCompletedData& play) override;

 private:
  Beatmaps SongsOfThisRound() const;
  void SelectSongs();
  void RemovePlayable(std::uint32_t song);  // once: a swap may have brought it a second time
  void KeepRefreshTimeAhead();
  void GivePoints(int pointsForTiles, int difficultyPoints, Transaction& transaction);
  model::BeatmapAndInt* FindPlayed(const config::BeatmapTemplate& beatmap) const;

  Inject<DiContainer> container;
  Inject<config::LiveOpsTotaliserEventSettings> settings;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<SongSelectionCurator> curator;
  Inject<UserCurrencies> currencies;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserVideoAds> ads;
  mutable Ref<TotaliserProgress> progress;
};

}  // namespace lumaro::logic
