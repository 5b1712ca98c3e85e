/*
 * Declares the entry points for queuing downloads ahead of need, and the walks behind them. Other
 * code may ask for a full refresh or for single songs, and both routes end in
 * PreloadAssetIfNecessary. The class keeps no list of what it has asked for: the queue holds the
 * requests, and the only state of its own is a flag for the first refresh. OnInjected connects the
 * signal handlers, so they are not called before it has run.
 */
#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/songs.fwd.h"

namespace lumaro::logic {
// Declared but not included, so that a change in these systems does not rebuild everything that
// uses this header.
class CampaignSongsSystem;
class FeatureFlags;
class FrontendStateData;
class ShopSystem;
class ThemedBoxesShopSystem;
class UserBeatmaps;
class UserLiveOpsEvents;
class UserSeasons;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class AppAssetBundleQueue;
class BeatmapDataAssetsLoader;

// Downloads what the player will probably need next: the selected song, the songs that they own, and the next songs of
// the campaign and the season.
class GameAssetPreloader final : public Object {
 public:
  using Beatmap = config::BeatmapTemplate;
  using SongAddedEvent = logic::TransactionStepUnseenEvent<logic::SongAddedTransactionStep>;

  void RefreshPreloading();  // does nothing until the player has played their first song
  // Can be called repeatedly: once a refresh has got past its checks, this does nothing.
  void RefreshPreloadingIfNeverStarted();

  void EnsureSongArtworkAssetDownloadQueued(const config::SongTemplate* song, int priority);
  void EnsureSongAudioAssetDownloadQueued(const config::SongTemplate* song, int priority);
  // An id of 0 is ignored, like a null song.
  void EnsureSongArtworkAssetDownloadQueued(std::uint32_t songTemplateId, int priority);
  void EnsureSongAudioAssetDownloadQueued(std::uint32_t songTemplateId, int priority);
  void EnsureBeatmapAssetDownloadQueued(const Beatmap* beatmap, int priority);
  void EnsureSongPromoArtworkAssetDownloadQueued(const config::SongTemplate* song, int priority);
  // Does nothing for null, for an asset without a bundle, or for a bundle that is already on the
  // device.
  void PreloadAssetIfNecessary(const Ptr<EngineAsset>& asset, int priority);

  void OnInjected() override;

 private:
  void RefreshRecordBoxPreloading();
  void RefreshShopItemPreloading();
  void QueueShopSong(const Beatmap* beatmap, bool isItemsFirst);
  void RefreshShopV2Preloading();
  void QueueDecalOf(const config::GachaBoxVisual* box, int priority);
  void RefreshSeasonGachaBoxPreloading(bool tryLookFutureSeason);
  void RefreshLeaderboardEventSongsPreloading();
  void QueueSongToWin(const Beatmap* beatmap, int artwork, int audio);
  void QueueSongsOf(const logic::LiveOpsSeasonTemplate& season);
  void OnSongAdded(const SongAddedEvent& event);
  void OnSeasonChanged(const logic::Season_SeasonChangedEvent&) {
    RefreshSeasonGachaBoxPreloading(/*tryLookFutureSeason=*/false);
  }
  void OnVenueUnlocked(const logic::VenueUnlockedEvent&) { RefreshRecordBoxPreloading(); }
  // Holds back the full refresh and OnSongAdded. The Ensure methods do not ask it, so a caller can
  // queue a single song before the first one has been played.
  bool HasPlayed() const;

  Inject<AppAssetBundleQueue> queue;
  Inject<BeatmapDataAssetsLoader> beatmapDataAssetsLoader;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::FrontendStateData> frontendStateData;
  Inject<logic::CampaignSongsSystem> campaignSongsSystem;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::ThemedBoxesShopSystem> themedBoxes;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::VantorTime> time;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<SongAddedEvent>> songAdded;
  Inject<Signal<logic::VenueUnlockedEvent>> venueUnlocked;
  Inject<Signal<logic::Season_SeasonChangedEvent>> seasonChanged;
  // Stays true from the first refresh that passed its checks. RefreshPreloading itself does not
  // read it, so calling that directly still does the full walk.
  bool hadPreloadedWithSongsOwnedBefore = false;
};

}  // namespace lumaro
