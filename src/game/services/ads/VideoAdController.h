#pragma once
#include "core/injection/DiInjector.h"
#include "game/services/ads/VideoAdTracking.h"
#include "logic/Systems.h"
#include "model/assets.fwd.h"
#include "model/vantor.model/ads.fwd.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
}
class LoadingScreenController;
class VantorAppAnalytics;
struct SessionFinished_Event;
struct ShowPopupWithButtonsEvent;

// Starts the ads provider for the session. It is not started for a child, or while the player's age is unknown.
class VideoAdController final : public Object, public IDiDestroyedHandler {
 public:
  enum class InitialisationStateType { UNINITIALISED, WAITING_FOR_CONSENT, INITIALISING, INITIALISED };

  void SetupForSession(std::string clide, Ptr<assets::EngineAsset> consentPopup);
  // May ask for the player's age. The callback receives whether there will be ads.
  void TryInitialiseSDK(const Callback<bool>& onInitialised);
  void DoConsentFlow();  // asks for the age, unless it is known
  // Stores the answer of a screen with its own question for the player's age. Then starts the provider, unless the
  // player is a child. If the provider has started before, the answer counts from the next session on.
  void SetIs13YearsOrOlder(bool thirteenYearsOrOlder);
  InitialisationStateType InitialisationState() const { return initialisationState; }
  bool IsAgeRestrictedUser() const;  // also true while the age is unknown
  bool NeedsInitialising() const { return initialisationState == InitialisationStateType::UNINITIALISED; }
  bool IsInitialised() const { return initialisationState == InitialisationStateType::INITIALISED; }
  bool InitialisationWillBeSilent() const;  // true if the age is known

  bool IsAdReady(config::VideoAdType adType) const;
  bool IsAdLoading(config::VideoAdType adType) const;
  void ShowAd(config::VideoAdType adType, VideoAdTracking::Actions actions, const std::string& placementId);
  void SetAllowVideoAdLoad(bool allow);
  const std::vector<Ref<VideoAdTracking>>& AdTrackingForAdType() const { return adTrackingForAdType; }

  void DebugAdLoading() const;
  void ShowDebugger();  // opens the provider's own debugger
  bool VerboseLogging() const { return verboseLogging; }
  void SetVerboseLogging(bool verbose);
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  vantor::model::AgeProvidedStateType AgeStatus() const;
  void ShowAgeConsentPopup();
  void ContinueWithSDKInitialisationAfterConsent();
  void OnOnSdkInitializedEvent();
  void AnswerWaitingCallbacks(bool initialised);
  void ResetForRestart(const SessionFinished_Event&);
  VideoAdTracking* Find(config::VideoAdType adType) const;

  Inject<DiInjector> injector;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VexorLegacyClient> client;
  Inject<LoadingScreenController> loadingScreen;
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<Signal<SessionFinished_Event>> sessionFinished;

  InitialisationStateType initialisationState = InitialisationStateType::UNINITIALISED;
  bool isAskingForAge = false;
  bool verboseLogging = false;
  std::string userId;
  Ptr<assets::EngineAsset> gameVideoAdConsentPopup;
  std::vector<Callback<bool>> onSdkInitialiseActions;
  std::vector<Ref<VideoAdTracking>> adTrackingForAdType;
};

}  // namespace lumaro
