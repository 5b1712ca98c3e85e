#pragma once
#include "game/services/ads/VideoAdPlace.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class UserLiveOpsEvents;
class VideoAdsProfileSystem;
}  // namespace logic
class VideoAdController;
struct SongPlayingEvent;
struct VideoAdDepletedEvent;

// Decides which ads to load in advance, and when. A rewarded ad is always loaded, and an interstitial only if a place
// could show it. Nothing is loaded during a song.
class LumaroVideoAdController final : public Object {
 public:
  enum class VideoAdPlacementType {
    Unknown,
    BoxSpeedup,
    Shop,
    BonusCards,
    SongResults,
    HardGateUnlock,
    SongContinue,
    SongChoiceEvent,
    SongStart,
    LiveOpsLeaderboardEventExtraTurn,
    AdTotaliser,
    LiveOpsTotaliserEventBonusPoints,
    LiveOpsTotaliserEventSongSwap
  };
  struct ShouldLoadVideoResult {
    config::VideoAdType VideoAdType{};
    VideoAdPlacementType VideoAdPlacement = VideoAdPlacementType::Unknown;  // the first place that needs this format
    bool ShouldLoadVideo = false;
  };
  ShouldLoadVideoResult ShouldLoadVideoOfType(config::VideoAdType videoAdType) const;

  // Returns whether an ad with the place's format is loaded, even if it may not be offered.
  bool IsAdAvailableFor(VideoAdInProgressType place) const;
  bool IsAdAvailableForBonusCards() const;
  // Returns whether the player's ads profile allows the place now, even if the place is switched off.
  bool IsAllowedNow(VideoAdInProgressType place) const;

  void LoadingIntoScene();  // the player's ads profile may change while the loading screen is shown
  void VideoAdsConsentGiven() { SetAllowVideoAdLoad(true); }

  void OnInjected() override;

 private:
  void UpdateVideoAdsProfileIfNecessary();
  void GameStateChanged(const SongPlayingEvent& event);
  void SetAllowVideoAdLoad(bool allow);
  void LoadVideoAdsIfNecessary();

  Inject<VideoAdController> videoAdController;
  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VexorLegacyClient> client;
  Inject<logic::VideoAdsProfileSystem> profiles;
  Inject<Signal<VideoAdDepletedEvent>> videoAdDepleted;
};

}  // namespace lumaro
