/*
 * Takes an ad from its offer to its reward. The public Show methods fill in a record for their
 * place and pass it to Start, which runs ShowVideoAdCoroutine on the coroutine runner. There the
 * order matters: the rules are told of the start, the ad plays through VideoAdController, and a
 * second command ends the watch and brings back the reward. Only then does the caller receive its
 * outcome.
 */
#include "game/services/ads/VideoAdShowHelper.h"

#include "game/audio/NoxAudio.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/VideoAdController.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/ads/commands/AdCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.commands/ads.h"

namespace lumaro {

namespace commands = vantor::commands;
using ShowHelper = VideoAdShowHelper;
using Place = VideoAdInProgressType;
using Profile = config::VideoAdsProfileTemplate;
using config::VideoAdType;

static constexpr const char* kShowVideoAdLock = "ShowVideoAdCoroutine";
static constexpr double kSyncPatience = 5;  // seconds

// ---- Offers

bool ShowHelper::IsSwitchedOn(Place place) const {
  const VideoAdPlace settings = VideoAdPlace::Of(place, *userVideoAds);
  return settings.Enabled && userVideoAds->IsRequirementsMet(settings.Requirement);
}

bool ShowHelper::IsReady(Place place) const {
  return IsSwitchedOn(place) && lumaroVideoAdController->IsAdAvailableFor(place);
}

// If the home screen widget is enabled, a box must also be in progress. Without the widget,
// collectable cards and an available ad are enough.
bool ShowHelper::CanAutoPopupBonusCardsVideoAd() const {
  const auto* settings = userVideoAds->Settings(&Profile::bonusCardSettings);
  return settings && lumaroVideoAdController->IsAdAvailableForBonusCards() &&
         bonusCards->CurrentState() == logic::BonusCardsSystem::State::Collectable &&
         (!settings->homeScreenWidgetEnabled || bonusCards->BoxInProgress());
}

bool ShowHelper::ReadyToWatchAdForSongLeaderboardEventExtraTurn(const logic::LiveOpsLeaderboardEvent& event) const {
  return userVideoAds->Settings(&Profile::liveOpsLeaderboardExtraTurnSettings) &&
         lumaroVideoAdController->IsAdAvailableFor(Place::SongLeaderboardEventAttempt) &&
         event.CanWatchAdForExtraTurn();
}

bool ShowHelper::ReadyToWatchAdForSongLeaderboardEventBuyToken(const logic::LiveOpsLeaderboardEvent& event) const {
  const auto* settings = userVideoAds->Settings(&Profile::liveOpsLeaderboardBuyPrizeTokenSettings);
  // A token count of zero leaves nothing to give, so the ad is not offered.
  return settings && settings->prizeTokenCount > 0 &&
         lumaroVideoAdController->IsAdAvailableFor(Place::SongLeaderboardEventBuyPrizeTokens) &&
         event.CanWatchAdToBuyPrizeToken();
}

DynamicEvent ShowHelper::Offer(Place place) const {
  // Every type other than Interstitial is reported as Rewarded.
  const bool isInterstitial = VideoAdPlace::Of(place, *userVideoAds).AdType == VideoAdType::Interstitial;
  return DynamicEvent("ad.offer")
      .Add("ad_placement", EnumName(place))
      .Add("ad_type", isInterstitial ? "Interstitial" : "Rewarded");
}

void ShowHelper::ReportOffer(const DynamicEvent& offer) {
  appAnalytics->TrackEvent(offer);
  client->Execute(New<commands::OfferAd_VexorAudit>(gameConfig->Root()));
}

// ---- Data of the places

Ptr<ShowHelper::Ad> ShowHelper::NewAd(Place place) const {
  auto ad = New<Ad>(gameConfig->Root());
  ad->WatchType = place;
  ad->VideoAdType = VideoAdPlace::Of(place, *userVideoAds).AdType;
  return ad;
}

ShowHelper::Show ShowHelper::ShowVideoAdFor(Place place) { return Start(NewAd(place)); }

ShowHelper::Show ShowHelper::ShowVideoAdForShopItem(config::ShopItemTemplate* item) {
  const Ptr<Ad> ad = NewAd(Place::DailyFreeGems);
  ad->set_FreeGemsShopItemTemplate(item);
  return Start(ad);
}

ShowHelper::Show ShowHelper::ShowVideoAdForCampaignBoxSpeedup(config::CampaignGachaBoxSlotTemplate* slot) {
  const Ptr<Ad> ad = NewAd(Place::SpeedupBoxUnlock);
  ad->set_CampaignBoxSpeedupSlot(slot);
  return Start(ad);
}

ShowHelper::Show ShowHelper::ShowVideoAdForSongChoiceEvent(EventTemplate* shuffleEvent) {
  const Ptr<Ad> ad = NewAd(Place::SongChoiceEvent);
  ad->set_SongChoiceEvent(shuffleEvent);
  return Start(ad);
}

// Goes through ShowVideoAdGeneric, so the ad is a rewarded one whatever type the profile names for
// this place. The prize token variant below does the same.
ShowHelper::Show ShowHelper::ShowVideoAdForSongLeaderboardEventExtraTurn(EventTemplate* event) {
  return ShowVideoAdGeneric([event](Ad& ad) {
    ad.WatchType = Place::SongLeaderboardEventAttempt;
    ad.set_SongLeaderboardEvent(event);
  });
}

ShowHelper::Show ShowHelper::ShowVideoAdForSongLeaderboardEventBuyToken(EventTemplate* event) {
  return ShowVideoAdGeneric([event](Ad& ad) {
    ad.WatchType = Place::SongLeaderboardEventBuyPrizeTokens;
    ad.set_SongLeaderboardEvent(event);
  });
}

ShowHelper::Show ShowHelper::ShowVideoAdGeneric(const std::function<void(Ad&)>& populator) {
  // None serves as a marker: if it is still there after the populator has run, the place was
  // forgotten and the call throws.
  const Ptr<Ad> ad = NewAd(Place::None);
  populator(*ad);
  if (ad->WatchType == Place::None) throw Error("You must at least populate progressTO.WatchType");
  // Set after the populator, so a type chosen there is overwritten.
  ad->VideoAdType = VideoAdType::RewardedAd;
  return Start(ad);
}

ShowHelper::Show ShowHelper::ShowVideoAdForBonusCardsSelection(int selectionIndex, Callback<> onComplete) {
  const Ptr<Ad> ad = NewAd(Place::BonusCards);
  ad->BonusCardsSelectionIndex = selectionIndex;
  // Handed over as atItsEnd instead of being run after an await here, so it belongs to the
  // coroutine on the runner and does not depend on the caller. An ad that was not watched skips
  // onComplete but still expires the cards.
  return Start(ad, {this, [this, onComplete](bool watched) {
                      if (watched && onComplete) onComplete();
                      client->Execute(New<commands::ExpireBonusCardsSystem_VexorAudit>(gameConfig->Root()));
                    }});
}

// ---- Showing an ad

ShowHelper::Show ShowHelper::Start(Ptr<Ad> ad, Callback<bool> atItsEnd) {
  // The coroutine gets its own copy of the completion and runs apart from this task, which only
  // waits for the result. That is why the ad goes on if the waiting side disappears.
  Completion<VideoAdOutcome> outcome;
  coroutineRunner->StartCoroutine(ShowVideoAdCoroutine(ad, atItsEnd, outcome));
  co_return co_await outcome;
}

Task<> ShowHelper::ShowVideoAdCoroutine(Ptr<Ad> ad, Callback<bool> atItsEnd, Completion<VideoAdOutcome> outcome) {
  // Interstitials get neither the loading screen nor the wait for the sync.
  const bool showsLoadingScreen = ad->VideoAdType != VideoAdType::Interstitial;
  InteractionLock lock(*eventBus, kShowVideoAdLock);
  co_await client->Answered();
  auto started = New<commands::StartAdWatch_VexorAudit>(gameConfig->Root());
  started->AdInProgress = ad;
  client->Execute(started);
  // Flushed before CoverAndSync, which waits for the request queue to become empty.
  commsBootstrap->FlushServicesAndComms();
  if (showsLoadingScreen) co_await CoverAndSync();

  const bool wasRewarded = co_await Play(ad);
  // Input is unlocked as soon as the ad has answered. For a rewarded ad the loading screen stays
  // up until the result of the end command is there.
  lock.End();
  const VideoAdOutcome result = co_await ShowVideoAdComplete(wasRewarded);
  if (showsLoadingScreen) co_await loadingScreenController->HideCoroutine();
  noxAudio->EnsureAudioIsNotMuted();
  // Runs before the outcome is set, so the caller continues only after the work at the end, such
  // as expiring the bonus cards.
  if (atItsEnd) atItsEnd(wasRewarded);
  outcome.Set(result);
}

// The system may end the game during an ad. If the server knows that the ad has started, the next session gives the
// reward.
Task<> ShowHelper::CoverAndSync() {
  // Taken before the loading screen is shown, so that time counts too: if showing it takes 1
  // second, 4 of the 5 are left for the queue.
  const double deadline = FrameClock::Current().RealtimeSinceStartup() + kSyncPatience;
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  while (commsBootstrap->GetNumberOfRequestsInQueue() > 0) {
    // Running out of time only logs a warning and ends the wait. The ad is shown all the same.
    if (FrameClock::Current().RealtimeSinceStartup() >= deadline)
      co_return Logger::WarnCh("VideoAds", "Timeout during profile sync before video ad show");
    co_await NextFrame();
  }
}

Task<bool> ShowHelper::Play(Ptr<Ad> ad) {
  hasClickedAdvertSinceStarted = false;
  Completion<bool> watched;
  // Both callbacks hold copies of the same completion, one to set true and one to set false. Play
  // waits until either is called.
  auto answer = [&](bool value) { return Callback<>(this, [watched, value]() mutable { watched.Set(value); }); };
  videoAdController->ShowAd(ad->VideoAdType, {answer(true), answer(false), {this, &ShowHelper::OnRewardedAdClicked}},
                            std::string(EnumName(ad->WatchType)));
  co_return co_await watched;
}

// Also runs for an ad without a reward, so that each started watch is ended. If no result event
// comes back, the transaction is null while Watched keeps its value.
ShowHelper::Show ShowHelper::ShowVideoAdComplete(bool wasRewarded) {
  auto ended = New<commands::EndAdWatch_VexorAudit>(gameConfig->Root());
  ended->adWasRewarded = wasRewarded;
  const auto result = co_await client->ExecuteInTurn<logic::VideoAdWatchResultEvent>(ended);
  noxAudio->EnsureAudioIsNotMuted();
  co_return VideoAdOutcome{wasRewarded, result ? result->Transaction : nullptr};
}

void ShowHelper::OnRewardedAdClicked() {
  // The exchange returns the old value: the first click finds false and is tracked, and later ones
  // find true and are only logged. Play resets the flag for the next ad.
  if (std::exchange(hasClickedAdvertSinceStarted, true))
    return Logger::LogCh("VideoAds", "Ignoring click for ad as already sent analytics for this ad click");
  logic::VexorAnalyticEvent described("ad.click");
  userVideoAds->PopulateInProgressAnalyticParams(described);
  appAnalytics->TrackEvent(DynamicEvent(described));
}

}  // namespace lumaro
