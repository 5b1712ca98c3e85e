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

// Decides which ads are loaded ahead, and when: a rewarded one always, an interstitial only for a place that could show
// it, and none while notes are falling.
class LumaroVideoAdController final : public Object, public IDiDestroyedHandler {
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
    VideoAdPlacementType VideoAdPlacement = VideoAdPlacementType::Unknown;  // the first that needs this format
    bool ShouldLoadVideo = false;
  };
  ShouldLoadVideoResult ShouldLoadVideoOfType(config::VideoAdType videoAdType) const;

  // one of its format is loaded; whether it may be offered is not asked
  bool IsAdAvailableFor(VideoAdInProgressType place) const;
  bool IsAdAvailableForBonusCards() const;
  // by the player's profile for ads, be the place switched on or not
  bool IsAllowedNow(VideoAdInProgressType place) const;

  void LoadingIntoScene();  // behind the loading screen, the player may come into another profile
  void VideoAdsConsentGiven() { SetAllowVideoAdLoad(true); }

  void OnInjected() override;
  void OnDiDestroyed() override;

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
