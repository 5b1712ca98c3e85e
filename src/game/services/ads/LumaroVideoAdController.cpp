/*
 * Starts ad loads ahead of need. Four events lead to LoadVideoAdsIfNecessary: a used-up ad, a song
 * that stops playing, the loading screen and given consent. It walks the trackers of
 * VideoAdController, which is also told whether loading is permitted, and asks
 * ShouldLoadVideoOfType whether an idle format is wanted. For interstitials that answer combines
 * the settings of the places with IsAllowedNow, so the choice of ads profile has to come before
 * the loading.
 */
#include "game/services/ads/LumaroVideoAdController.h"

#include "game/app/events/SongPlayingEvent.h"
#include "game/services/ads/VideoAdController.h"
#include "logic/features/ShopFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "model/config/game.h"
#include "model/vantor.commands/ads.h"

namespace lumaro {

using Self = LumaroVideoAdController;
using config::VideoAdType;
using enum VideoAdInProgressType;

static constexpr auto CH = "VideoAds";

using AdPlacement = LumaroVideoAdController::VideoAdPlacementType;
// Searched from top to bottom, and the first match becomes the reported placement, so the order
// decides between places that use the same format.
static constexpr std::pair<VideoAdInProgressType, AdPlacement> kPlacesThatLoad[] = {
    {AdTotaliser, AdPlacement::AdTotaliser},
    {SpeedupBoxUnlock, AdPlacement::BoxSpeedup},
    {DailyFreeGems, AdPlacement::Shop},
    {BonusCards, AdPlacement::BonusCards},
    {Results, AdPlacement::SongResults},
    {HardGateUnblock, AdPlacement::HardGateUnlock},
    {ContinueGameplay, AdPlacement::SongContinue},
    {SongChoiceEvent, AdPlacement::SongChoiceEvent},
    {StartSong, AdPlacement::SongStart},
    {SongLeaderboardEventAttempt, AdPlacement::LiveOpsLeaderboardEventExtraTurn},
    {TotaliserEventSongPtsBoost, AdPlacement::LiveOpsTotaliserEventBonusPoints},
    {TotaliserEventSongReroll, AdPlacement::LiveOpsTotaliserEventSongSwap}};

template <class TEvent>
static bool AnyEvent(logic::UserLiveOpsEvents& events, bool (TEvent::*wantsAd)() const) {
  // Events of other kinds fail the cast and are passed over; with no active event the answer is
  // false.
  return std::ranges::any_of(events.ActiveEvents(), [wantsAd](const auto& active) {
    const auto* event = dynamic_cast<const TEvent*>(active.get());
    return event && (event->*wantsAd)();
  });
}

void Self::OnInjected() {
  // Leaves the permission as it is, so an ad used up in mid-song does not allow loading again
  // before the song pauses or ends.
  videoAdDepleted->Add({this, [this](const VideoAdDepletedEvent&) { LoadVideoAdsIfNecessary(); }});
  eventBus->AddListener<SongPlayingEvent>(this, &Self::GameStateChanged);
}

// ---- Places

bool Self::IsAdAvailableFor(VideoAdInProgressType place) const {
  // Readiness is kept per format, not per place, so two places with the same format get the same
  // answer.
  return videoAdController->IsAdReady(VideoAdPlace::Of(place, *userVideoAds).AdType);
}

bool Self::IsAdAvailableForBonusCards() const { return IsAdAvailableFor(BonusCards); }

bool Self::IsAllowedNow(VideoAdInProgressType place) const {
  // The place's requirement comes first; places without a limit of their own then fall to the
  // default and are allowed.
  if (!userVideoAds->IsRequirementsMet(VideoAdPlace::Of(place, *userVideoAds).Requirement)) return false;
  switch (place) {
    case SpeedupBoxUnlock: return userVideoAds->CanShowCampaignBoxSpeedupAd();
    case Results: return userVideoAds->CanShowPostResultsAd();
    case ContinueGameplay: return userVideoAds->CanShowContinueGameplayAd();
    case StartSong: return userVideoAds->CanShowStartSongAd();
    case SongChoiceEvent: return userVideoAds->CanShowSongChoiceEventAd();
    case SongLeaderboardEventAttempt:
      return AnyEvent(*liveOpsEvents, &logic::LiveOpsLeaderboardEvent::CanWatchAdForExtraTurn);
    case SongLeaderboardEventBuyPrizeTokens:
      return AnyEvent(*liveOpsEvents, &logic::LiveOpsLeaderboardEvent::CanWatchAdToBuyPrizeToken);
    case TotaliserEventSongPtsBoost: return AnyEvent(*liveOpsEvents, &logic::LiveOpsTotaliserEvent::CanBoostByVideoAd);
    case TotaliserEventSongReroll: return AnyEvent(*liveOpsEvents, &logic::LiveOpsTotaliserEvent::CanShowSongSwapAd);
    default: return true;
  }
}

// ---- Loading

void Self::LoadingIntoScene() {
  // The profile goes first because the loading pass reads its places; in the other order it would
  // load for the old profile.
  UpdateVideoAdsProfileIfNecessary();
  SetAllowVideoAdLoad(true);
}

void Self::UpdateVideoAdsProfileIfNecessary() {
  if (!logic::ShopFlags(*featureFlags).VideoAdsEnabled())
    return Logger::LogCh(CH, "UpdateVideoAdsProfileIfNecessary but VideoAdsEnabled=false");
  config::VideoAdsProfileTemplate* chosen = profiles->DetermineVideoAdsProfile().Profile;
  // Two nulls count as unchanged. A null choice over an existing profile is a change and is sent
  // on as such.
  if (chosen == userVideoAds->ActiveVideoAdsProfile()) {
    Logger::LogCh(CH, "UpdateVideoAdsProfileIfNecessary but VideoAdsEnabled has not changed - still ",
                  chosen ? chosen->id : "none");
    return;
  }
  Logger::LogCh(CH, "UpdateVideoAdsProfileIfNecessary Profile Changing to ", chosen ? chosen->id : "none");
  auto audit = New<vantor::commands::SetActiveVideoAdsProfile_VexorAudit>(gameConfig->Root());
  audit->set_profile(chosen);
  client->Execute(audit);
}

void Self::GameStateChanged(const SongPlayingEvent& event) { SetAllowVideoAdLoad(!event.IsPlaying); }

void Self::SetAllowVideoAdLoad(bool allow) {
  // Passed on before loading, so that the loads below run under the new permission.
  videoAdController->SetAllowVideoAdLoad(allow);
  if (allow) LoadVideoAdsIfNecessary();
}

void Self::LoadVideoAdsIfNecessary() {
  for (const Ref<VideoAdTracking>& tracking : videoAdController->AdTrackingForAdType()) {
    if (tracking->IsAdReady() || tracking->IsLoadingAd()) continue;
    const VideoAdType type = tracking->VideoAdTypeForTracking();
    const ShouldLoadVideoResult result = ShouldLoadVideoOfType(type);
    if (!result.ShouldLoadVideo) {
      Logger::LogCh(CH, "LoadVideoAdsIfNecessary For ", EnumName(type), " ShouldLoadVideo:", result.ShouldLoadVideo);
      continue;
    }
    Logger::LogCh(CH, "LoadVideoAdsIfNecessary For ", EnumName(type), " ShouldLoadVideo:", result.ShouldLoadVideo,
                  " Placement:", EnumName(result.VideoAdPlacement));
    tracking->LoadAdIfNecessary();
  }
}

Self::ShouldLoadVideoResult Self::ShouldLoadVideoOfType(VideoAdType videoAdType) const {
  if (!logic::ShopFlags(*featureFlags).VideoAdsEnabled()) return {.VideoAdType = videoAdType};
  // Returns before the places are searched, so the placement stays Unknown.
  if (videoAdType == VideoAdType::RewardedAd) return {.VideoAdType = videoAdType, .ShouldLoadVideo = true};
  for (const auto& [place, placement] : kPlacesThatLoad) {
    const VideoAdPlace settings = VideoAdPlace::Of(place, *userVideoAds);
    // If StartSong is the only enabled and allowed place with interstitials, a query for
    // Interstitial passes over eight entries and returns SongStart.
    if (settings.Enabled && settings.AdType == videoAdType && IsAllowedNow(place))
      return {.VideoAdType = videoAdType, .VideoAdPlacement = placement, .ShouldLoadVideo = true};
  }
  return {.VideoAdType = videoAdType};
}

}  // namespace lumaro
