#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/services/ads/VideoAdPlace.h"
#include "game/services/analytics/DynamicEvent.h"
#include "logic/Systems.h"
#include "model/liveopseventconfig.fwd.h"
#include "model/vantor.model/ads.fwd.h"

namespace lumaro {

namespace logic {
class BonusCardsSystem;
class LiveOpsLeaderboardEvent;
class Transaction;
}  // namespace logic
class CommsBootstrap;
class LoadingScreenController;
class LumaroVideoAdController;
class NoxAudio;
class VantorAppAnalytics;
class VideoAdController;

struct VideoAdOutcome {
  bool Watched = false;                 // true if the ad was watched to its end
  Ref<logic::Transaction> Transaction;  // the reward from the rules; null if there is nothing to show
  explicit operator bool() const { return Watched; }
};

// Shows the ad of a place and gives the reward through the rules. Input is locked during the ad. The ad continues to
// its end, even if the caller was destroyed.
//   if (co_await ads->ShowVideoAdFor(VideoAdInProgressType::ContinueGameplay)) Resume();
class VideoAdShowHelper final : public Object {
 public:
  using Show = Task<VideoAdOutcome>;
  using Ad = vantor::model::VideoAdInProgressTO;
  using EventTemplate = liveopseventconfig::BaseLiveOpsEventTemplate;

  // ---- Before an ad. An offer is counted when the player sees it.
  bool IsSwitchedOn(VideoAdInProgressType place) const;  // whether this player gets ads at this place
  bool IsReady(VideoAdInProgressType place) const;       // and whether an ad is loaded
  bool CanAutoPopupBonusCardsVideoAd() const;
  bool ReadyToWatchAdForSongLeaderboardEventExtraTurn(const logic::LiveOpsLeaderboardEvent& event) const;
  bool ReadyToWatchAdForSongLeaderboardEventBuyToken(const logic::LiveOpsLeaderboardEvent& event) const;
  // Returns the event, so that the caller can add attributes such as "ad_reward".
  DynamicEvent Offer(VideoAdInProgressType place) const;
  void ReportOffer(const DynamicEvent& offer);

  // ---- Showing an ad
  // For results, a song's start, continuing, a gate, or the totaliser.
  Show ShowVideoAdFor(VideoAdInProgressType place);
  Show ShowVideoAdForShopItem(config::ShopItemTemplate* item);
  Show ShowVideoAdForCampaignBoxSpeedup(config::CampaignGachaBoxSlotTemplate* slot);
  Show ShowVideoAdForSongChoiceEvent(EventTemplate* shuffleEvent);
  Show ShowVideoAdForSongLeaderboardEventExtraTurn(EventTemplate* event);
  Show ShowVideoAdForSongLeaderboardEventBuyToken(EventTemplate* event);
  // Shows a rewarded ad. `populator` must at least set the place.
  Show ShowVideoAdGeneric(const std::function<void(Ad&)>& populator);
  // The offer ends in any case. `onComplete` is called before that, while the cards still exist.
  Show ShowVideoAdForBonusCardsSelection(int selectionIndex, Callback<> onComplete = {});

 private:
  Ptr<Ad> NewAd(VideoAdInProgressType place) const;
  Show Start(Ptr<Ad> ad, Callback<bool> atItsEnd = {});
  Task<> ShowVideoAdCoroutine(Ptr<Ad> ad, Callback<bool> atItsEnd, Completion<VideoAdOutcome> outcome);
  Task<> CoverAndSync();
  Task<bool> Play(Ptr<Ad> ad);
  Show ShowVideoAdComplete(bool wasRewarded);
  void OnRewardedAdClicked();

  Inject<LumaroVideoAdController> lumaroVideoAdController;
  Inject<VideoAdController> videoAdController;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<CommsBootstrap> commsBootstrap;
  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<NoxAudio> noxAudio;
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<logic::BonusCardsSystem> bonusCards;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VexorLegacyClient> client;
  bool hasClickedAdvertSinceStarted = false;
};

}  // namespace lumaro
