/*
 * Takes the ads provider from UNINITIALISED to INITIALISED, with a stop at WAITING_FOR_CONSENT if
 * the player must first be asked for their age. SetupForSession has to come first, since it stores
 * the user id and the popup used on the way. Callers of TryInitialiseSDK wait in one shared list,
 * which is answered when the attempt succeeds or is given up. Loading and showing ads is left to
 * one VideoAdTracking for each ad type, which Find looks up.
 */
#include "game/services/ads/VideoAdController.h"

#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserVideoAds.h"
#include "model/config/game.h"
#include "model/vantor.commands/ads.h"

namespace lumaro {

using Age = vantor::model::AgeProvidedStateType;
using config::VideoAdType;
using enum VideoAdController::InitialisationStateType;

void VideoAdController::OnInjected() {
  sessionFinished->Add(this, &VideoAdController::ResetForRestart);
  for (VideoAdType type : {VideoAdType::RewardedAd, VideoAdType::Interstitial})
    adTrackingForAdType.emplace_back(injector->CreateInstance<VideoAdTracking>())->Setup(*this, type);
}

// Only an open question is taken back. INITIALISING and INITIALISED outlast the session, so the
// provider is not initialised again. Callbacks of the ended session are dropped without an answer.
void VideoAdController::ResetForRestart(const SessionFinished_Event&) {
  if (initialisationState == WAITING_FOR_CONSENT) initialisationState = UNINITIALISED;
  for (const auto& tracking : adTrackingForAdType) tracking->ResetForRestart();
  onSdkInitialiseActions.clear();
}

void VideoAdController::OnDiDestroyed() {
  // The member is emptied before the first Dispose, so a lookup during the loop finds no tracking
  // that is already disposed.
  for (const auto& tracking : std::exchange(adTrackingForAdType, {})) tracking->Dispose();
}

// ---- Starting the provider

void VideoAdController::SetupForSession(std::string clide, Ptr<assets::EngineAsset> consentPopup) {
  userId = std::move(clide);
  gameVideoAdConsentPopup = std::move(consentPopup);
}

Age VideoAdController::AgeStatus() const { return userVideoAds->Data().AgeProvidedState; }

bool VideoAdController::IsAgeRestrictedUser() const { return AgeStatus() != Age::ThirteenOrOver; }
bool VideoAdController::InitialisationWillBeSilent() const { return AgeStatus() != Age::NotDetermined; }

void VideoAdController::TryInitialiseSDK(const Callback<bool>& onInitialised) {
  // WAITING_FOR_CONSENT alone does not mean that a question is open: the state stays so after the
  // player has answered that they are too young. Then isAskingForAge is false, NeedsInitialising()
  // is false as well, and the caller gets false at once.
  const bool isUnderWay =
      initialisationState == INITIALISING || (initialisationState == WAITING_FOR_CONSENT && isAskingForAge);
  // Queued before any check, so that each path below can answer through the same list. An equal
  // callback that already waits is not added twice.
  if (onInitialised && std::ranges::count(onSdkInitialiseActions, onInitialised) == 0)
    onSdkInitialiseActions.push_back(onInitialised);
  if (isUnderWay) return;
  if (!NeedsInitialising()) return AnswerWaitingCallbacks(IsInitialised());

  // Missing settings count as content that does not ask.
  const bool asksForAge = gameConfig->VideoAdsSettings && gameConfig->VideoAdsSettings->requireExplicitConsent;
  // Content that does not ask changes no answer that a child has given before.
  if (!asksForAge && AgeStatus() != Age::UnderThirteen) SetIs13YearsOrOlder(true);
  else if (AgeStatus() == Age::NotDetermined) DoConsentFlow();
  else ContinueWithSDKInitialisationAfterConsent();
}

// If the age is unknown and there is no popup, the flow goes straight on. The unknown age then
// counts as restricted, so the callbacks receive false and the provider stays off.
void VideoAdController::DoConsentFlow() {
  initialisationState = WAITING_FOR_CONSENT;
  if (AgeStatus() == Age::NotDetermined && gameVideoAdConsentPopup) ShowAgeConsentPopup();
  else ContinueWithSDKInitialisationAfterConsent();
}

// A loading screen would cover the question, so it is hidden until the player has answered.
void VideoAdController::ShowAgeConsentPopup() {
  const bool isLoading = loadingScreen->Showing();
  if (isLoading) loadingScreen->Hide();
  auto answer = [this, isLoading](const char* text, bool isOldEnough) {
    // Runs after the popup has closed. The loading screen returns only if it was showing when the
    // question was opened.
    const Callback<> action(this, [this, isLoading, isOldEnough] {
      if (isLoading) loadingScreen->Show(LoadingScreenType::Default);
      SetIs13YearsOrOlder(isOldEnough);
    });
    return ShowPopupWithButtonsEvent::Button{
        .Loc = &SwayLang::GetTranslator(text), .Action = action, .ActionAfterClose = true};
  };
  ShowPopupWithButtonsEvent question;
  question.PrefabAsset = gameVideoAdConsentPopup;
  question.TitleLoc = &SwayLang::GetTranslator("video-ads-att-not-determined-title");
  question.DescriptionLoc = &SwayLang::GetTranslator("video-ads-att-not-determined-16-consent-text");
  question.ButtonA = answer("button-yes", /*isOldEnough=*/true);
  question.ButtonB = answer("button-no", /*isOldEnough=*/false);
  question.DisableBackButton = true;
  question.ClosedByGame = {this, [this] {  // the player is asked again for the next ad
                             isAskingForAge = false;
                             initialisationState = UNINITIALISED;
                             AnswerWaitingCallbacks(/*initialised=*/false);
                           }};
  // Set before the dispatch, so that further calls of TryInitialiseSDK only join the list and open
  // no second popup.
  isAskingForAge = true;
  showPopup->Dispatch(question);
}

void VideoAdController::SetIs13YearsOrOlder(bool thirteenYearsOrOlder) {
  isAskingForAge = false;
  auto audit = New<vantor::commands::SetVideoAdsConsentGiven_VexorAudit>(gameConfig->Root());
  audit->videoAdsConsentGiven = thirteenYearsOrOlder ? Age::ThirteenOrOver : Age::UnderThirteen;
  // The next step reads the age from the player's data and not from the parameter, so the command
  // has to run before it. An unchanged answer sends no command, but the page view below is still
  // tracked.
  if (AgeStatus() != audit->videoAdsConsentGiven) client->Execute(audit);
  const char* page = thirteenYearsOrOlder ? "video_ads_over_age_13" : "video_ads_under_age_13";
  appAnalytics->TrackEvent(DynamicEvent("app.view").Add("app_funnel_page", page));
  if (initialisationState == INITIALISING || IsInitialised()) return;
  ContinueWithSDKInitialisationAfterConsent();
}

void VideoAdController::ContinueWithSDKInitialisationAfterConsent() {
  if (IsAgeRestrictedUser()) {
    Logger::LogCh("VideoAds", "Not initialising Video Ads SDK because the age status considers them a 'child'.");
    return AnswerWaitingCallbacks(/*initialised=*/false);
  }
  // Set before the call, because a provider that answers at once would otherwise have its
  // INITIALISED overwritten.
  initialisationState = INITIALISING;
  PlatformServices::Current().ads->Initialise(
      userId, /*hasConsent=*/true, {this, &VideoAdController::OnOnSdkInitializedEvent});
  Logger::LogCh("VideoAds", "VideoAdsController initialised");
}

void VideoAdController::OnOnSdkInitializedEvent() {
  initialisationState = INITIALISED;
  Logger::Log("VideoAds", "Video SDK Initialized");
  AnswerWaitingCallbacks(/*initialised=*/true);
}

// The list is swapped for an empty one before the calls. A callback may therefore call
// TryInitialiseSDK again without changing the list being walked, and none is called twice for one
// request.
void VideoAdController::AnswerWaitingCallbacks(bool initialised) {
  for (const Callback<bool>& action : std::exchange(onSdkInitialiseActions, {})) action(initialised);
}

// ---- Ads

VideoAdTracking* VideoAdController::Find(VideoAdType adType) const {
  for (const auto& tracking : adTrackingForAdType)
    if (tracking->VideoAdTypeForTracking() == adType) return tracking.get();
  return nullptr;
}

bool VideoAdController::IsAdReady(VideoAdType adType) const {
  const VideoAdTracking* tracking = Find(adType);
  return tracking && tracking->IsAdReady();
}

bool VideoAdController::IsAdLoading(VideoAdType adType) const {
  const VideoAdTracking* tracking = Find(adType);
  return tracking && tracking->IsLoadingAd();
}

// A type without tracking fails through onFail, so a caller that waits for an answer still gets
// one.
void VideoAdController::ShowAd(VideoAdType adType, VideoAdTracking::Actions actions, const std::string& placementId) {
  if (VideoAdTracking* tracking = Find(adType)) tracking->ShowAd(std::move(actions), placementId);
  else if (actions.onFail) actions.onFail();
}

void VideoAdController::SetAllowVideoAdLoad(bool allow) {
  for (const auto& tracking : adTrackingForAdType) tracking->SetAllowVideoAdLoad(allow);
}

void VideoAdController::ShowDebugger() { PlatformServices::Current().ads->ShowDebugger(); }

void VideoAdController::SetVerboseLogging(bool verbose) {
  verboseLogging = verbose;
  PlatformServices::Current().ads->SetVerbose(verbose);
}

void VideoAdController::DebugAdLoading() const {
  std::string text;
  for (const auto& tracking : adTrackingForAdType) text += tracking->DebugAdTracking();
  Logger::LogCh("VideoAds", text);
}

}  // namespace lumaro
