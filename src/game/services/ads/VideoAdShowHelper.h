#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/services/ads/VideoAdPlace.h"
#include "game/services/analytics/DynamicEvent.h"
#include "logic/Systems.h"
#include "model/liveopseventconfig.fwd.h"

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
  bool Watched = false;                 // to its end
  Ref<logic::Transaction> Transaction;  // what the rules gave for it; none: nothing to show
  explicit operator bool() const { return Watched; }
};

// Shows the ad of a place and has the rules settle it. Input is locked meanwhile; a show goes on to its end even if
// whoever asked for it is gone.
//   if (co_await ads->ShowVideoAdFor(VideoAdInProgressType::ContinueGameplay)) Resume();
class VideoAdShowHelper final : public Object {
 public:
  using Show = Task<VideoAdOutcome>;
  using Ad = vantor::model::VideoAdInProgressTO;
  using EventTemplate = liveopseventconfig::BaseLiveOpsEventTemplate;

  // ---- Before: an offer is counted when the player sees it
  bool IsSwitchedOn(VideoAdInProgressType place) const;  // for this player
  bool IsReady(VideoAdInProgressType place) const;       // and an ad is loaded
  bool CanAutoPopupBonusCardsVideoAd() const;
  bool ReadyToWatchAdForSongLeaderboardEventExtraTurn(const logic::LiveOpsLeaderboardEvent& event) const;
  bool ReadyToWatchAdForSongLeaderboardEventBuyToken(const logic::LiveOpsLeaderboardEvent& event) const;
  DynamicEvent Offer(VideoAdInProgressType place) const;  // for the caller to say more, such as "ad_reward"
  void ReportOffer(const DynamicEvent& offer);

  // ---- The show
  Show ShowVideoAdFor(VideoAdInProgressType place);  // results, a song's start, going on, a gate, the totaliser
  Show ShowVideoAdForShopItem(config::ShopItemTemplate* item);
  Show ShowVideoAdForCampaignBoxSpeedup(config::CampaignGachaBoxSlotTemplate* slot);
  Show ShowVideoAdForSongChoiceEvent(EventTemplate* shuffleEvent);
  Show ShowVideoAdForSongLeaderboardEventExtraTurn(EventTemplate* event);
  Show ShowVideoAdForSongLeaderboardEventBuyToken(EventTemplate* event);
  // a rewarded one; the populator says at least where
  Show ShowVideoAdGeneric(const std::function<void(Ad&)>& populator);
  // The offer ends whatever comes of it. `onComplete` has its turn before that, while the cards are still there.
  Show ShowVideoAdForBonusCardsSelection(int selectionIndex, Callback<> onComplete = {});

 private:
  Ptr<Ad> NewAd(VideoAdInProgressType place) const;
  Show Start(Ptr<Ad> ad, Callback<bool> atItsEnd = {});
  Task<> ShowVideoAdCoroutine(Ptr<Ad> ad, Callback<bool> atItsEnd, Completion<VideoAdOutcome> outcome);
  Task<> CoverAndSync();
  Task<bool> Play(Ptr<Ad> ad);
  Show ShowVideoAdComplete(bool wasRewarded);
  Task<> WaitForRpcResult();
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
