#include "game/services/ads/VideoAdTracking.h"

#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/services/ads/VideoAdController.h"
#include "model/config/ads.h"

namespace lumaro {

using config::VideoAdType;

static constexpr float kRetryAfter = 3;  // seconds

static Ads& Sdk() { return *PlatformServices::Current().ads; }

template <class... P>
void VideoAdTracking::Log(const P&... pieces) const {
  Logger::Log("VideoAds", EnumName(adType), pieces...);
}

void VideoAdTracking::Setup(VideoAdController& controller, VideoAdType type) {
  videoAdController = &controller;
  adType = type;
  adUnitId = type == VideoAdType::Interstitial
                 ? AppConfig::APPLOVIN_INTERSTITIAL_AD_UNIT_ID_ANDROID()
                 : AppConfig::APPLOVIN_REWARDED_AD_UNIT_ID_ANDROID();
  pauseResumeOrRestartEvent->Add(this, &VideoAdTracking::OnPauseResumeOrRestartEvent);
  Ads::Events events;
  events.loaded = {this, &VideoAdTracking::OnAdLoadedEvent};
  events.loadFailed = {this, &VideoAdTracking::OnAdLoadFailedEvent};
  events.displayed = {this, [this](const std::string& unit) { Log(" displayed:", unit); }};
  events.displayFailed = {this, &VideoAdTracking::OnAdFailedToDisplayEvent};
  events.clicked = {this, &VideoAdTracking::OnAdClickedEvent};
  events.hidden = {this, &VideoAdTracking::OnAdDismissedEvent};
  events.rewarded = {this, &VideoAdTracking::OnAdReceivedRewardEvent};
  events.revenuePaid = {
      this, [this](const Ads::Revenue& impression) { videoAdPaidRevenueEvent->Dispatch({impression}); }};
  Sdk().SetEvents(Format(), events);
}

void VideoAdTracking::Dispose() {
  if (pauseResumeOrRestartEvent) pauseResumeOrRestartEvent->Remove(this, &VideoAdTracking::OnPauseResumeOrRestartEvent);
  Sdk().SetEvents(Format(), {});
}

AdFormat VideoAdTracking::Format() const {
  return adType == VideoAdType::Interstitial ? AdFormat::Interstitial : AdFormat::Rewarded;
}

const std::string& VideoAdTracking::AdUnitId() const {
  static const std::string invalid = "TEST_INVALID_ID";
  return developerSettings->DebugSettings_ReturnInvalidAdUnitId.Value() ? invalid : adUnitId;
}

// ---- Loading

bool VideoAdTracking::IsAdReady() const {
  return videoAdController->IsInitialised() && Sdk().IsReady(Format(), AdUnitId());
}

bool VideoAdTracking::NeedsVideoAdLoad() const {
  return allowAdLoad && videoAdController->IsInitialised() && !isLoadingAd && !IsAdReady();
}

void VideoAdTracking::LoadAdIfNecessary() {
  if (!NeedsVideoAdLoad()) return;
  Log(" Load for unit: " + AdUnitId());
  isLoadingAd = true;
  Sdk().Load(Format(), AdUnitId());
}

void VideoAdTracking::OnAdLoadedEvent(const std::string& unit) {
  Log(" loaded: ", unit);
  isLoadingAd = false;
}

void VideoAdTracking::OnAdLoadFailedEvent(const std::string& unit, int errorCode) {
  Log(" not loaded for unit:", unit, " withErrorCode:", errorCode);
  isLoadingAd = false;
  coroutineRunner->StartCoroutine(DelayLoadAdAfterFail());
}

Task<> VideoAdTracking::DelayLoadAdAfterFail() {
  co_await Wait(kRetryAfter);
  LoadAdIfNecessary();
}

// ---- Showing

void VideoAdTracking::ShowAd(Actions actions, const std::string& placementId) {
  show = std::move(actions);
  heldOutcome.reset();
  if (!IsAdReady()) {
    Logger::LogCh("VideoAds", EnumName(adType), " ShowAd but Ad not ready");
    return Conclude(/*succeeded=*/false);
  }
  noxAudio->SetMuted(true);
  Sdk().Show(Format(), AdUnitId(), placementId);
  videoAdShownEvent->Dispatch({});
}

void VideoAdTracking::OnAdFailedToDisplayEvent(const std::string& unit, int errorCode) {
  Conclude(/*succeeded=*/false);
  Log(" failed to display for unit:", unit, " withErrorCode:", errorCode);
  videoAdDepletedEvent->Dispatch({});
}

void VideoAdTracking::OnAdClickedEvent(const std::string& unit) {
  Log(" clicked:", unit);
  if (show.onClicked) show.onClicked();
}

void VideoAdTracking::OnAdDismissedEvent(const std::string& unit) {
  Log(" dismissed:", unit);
  Conclude(/*succeeded=*/adType == VideoAdType::Interstitial);  // a reward would have arrived earlier
  videoAdDepletedEvent->Dispatch({});
  noxAudio->SetMuted(false);
}

void VideoAdTracking::OnAdReceivedRewardEvent(const std::string& unit, bool isValid) {
  const bool isIgnored = developerSettings->DebugSettings_ForceAdRewardFail.Value();
  Logger::Log(
      "VideoAds", Concat(isIgnored ? "IGNORING BECAUSE CHEAT - " : "", "Rewarded ad displayed and receive reward:"),
      unit, " reward IsValid:", isValid);
  if (isIgnored) return;
  Conclude(/*succeeded=*/true);
  noxAudio->SetMuted(false);
}

// Only the first result of an ad counts. But while the app is in the background, a success replaces a failure.
void VideoAdTracking::Conclude(bool succeeded) {
  const char* const invocation = succeeded ? " InvokeAdSuccessActions" : " InvokeAdFailActions";
  Log(Concat(invocation, isApplicationPaused ? " being deferred because paused" : " Invoking"));
  if (isApplicationPaused) {
    heldOutcome = succeeded || heldOutcome.value_or(false);
    return;
  }
  const Callback<> onSuccess = std::exchange(show.onSuccess, {}), onFail = std::exchange(show.onFail, {});
  if (const Callback<>& action = succeeded ? onSuccess : onFail) action();
}

void VideoAdTracking::OnPauseResumeOrRestartEvent(const PauseResumeOrRestartEvent& event) {
  Logger::Log("VideoAds", "VideoAds OnPauseResumeOrRestartEvent ", EnumName(event.Action));
  isApplicationPaused = event.Action == PauseResumeOrRestart::Paused;
  if (event.Action == PauseResumeOrRestart::Resumed && heldOutcome) Conclude(*std::exchange(heldOutcome, std::nullopt));
}

std::string VideoAdTracking::DebugAdTracking() const {
  return Concat("AdTracking ", EnumName(adType), " State:\n  isLoadingAd:", isLoadingAd, "\n  IsAdReady:", IsAdReady(),
                "\n  DebugSettings_StopVideoAdsLoading:", developerSettings->DebugSettings_StopVideoAdsLoading.Value(),
                "\n  NeedsVideoAdLoad:", NeedsVideoAdLoad(), "\n  allowAdLoad:", allowAdLoad, "\n");
}

}  // namespace lumaro
