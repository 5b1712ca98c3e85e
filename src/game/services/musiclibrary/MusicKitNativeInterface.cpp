/*
 * Passes four kinds of request to the phone's music service: authorisation, user token,
 * capabilities and sign-up. Each kind has its own request object, which takes the listener in
 * Begin and gets the answer in Complete. The answer comes from the phone through one of the
 * On...Complete methods, or from a timer. On a device without the service, a timer gives a
 * substitute answer after a second, so the listeners do not wait forever.
 * MusicLibraryAuthenticationStatus translates the phone's authorisation status for the rest of the
 * game.
 */
#include "game/services/musiclibrary/MusicKitNativeInterface.h"

#include "engine/app/PlatformServices.h"
#include "game/services/musiclibrary/MusicKitLog.h"

namespace lumaro::musickit {

using Native = MusicKitNativeInterface;

static constexpr float kSecondsWithoutService = 1;  // the delay of the answer on a device without the service
static constexpr float kPhonesPatience = 30;        // in seconds; after that, the phone's answer is no longer expected

// musicLibrary must not be null, even on a device without the service, because IsThere() is asked
// through it.
static MusicLibrary& Phone() { return *PlatformServices::Current().musicLibrary; }

// Keeps the token itself out of the log, but still shows whether there was one.
static std::string_view Masked(const std::string& token) { return token.empty() ? "none" : "***"; }

// The number is a set of bits, and the names of the set ones are joined with commas. Bits without
// a name here are dropped, so a value that has only such bits reads as none.
static std::string CapabilityText(int capabilities) {
  const std::pair<int, std::string_view> names[] = {
      {Native::SKCloudServiceCapabilityMusicCatalogPlayback, "SKCloudServiceCapabilityMusicCatalogPlayback"},
      {Native::SKCloudServiceCapabilityMusicCatalogSubscriptionEligible,
       "SKCloudServiceCapabilityMusicCatalogSubscriptionEligible"},
      {Native::SKCloudServiceCapabilityAddToCloudMusicLibrary, "SKCloudServiceCapabilityAddToCloudMusicLibrary"}};
  std::string text;
  for (const auto& [bit, name] : names)
    if (capabilities & bit) text += Concat(text.empty() ? "" : ", ", name);
  return text.empty() ? "SKCloudServiceCapabilityNone" : text;
}

void Native::OnInjected() {
  // The four hooks only write to the log, and only if verbose logging is switched on. The user
  // token is masked here as well as in OnRequestUserTokenComplete.
  authorization->BeforeListeners = {
      this, [this](SKCloudServiceAuthorizationStatus status) {
        LogIfVerbose(
            *developerSettings, "TriggerRequestMusicLibraryAuthorizationCompleteListeners: status", EnumName(status));
      }};
  userTokenRequest->BeforeListeners = {
      this, [this](const std::string& userToken, RequestUserTokenResultCode resultCode) {
        LogIfVerbose(*developerSettings, "TriggerRequestUserTokenCompleteListeners: userToken:", Masked(userToken),
                     " resultCode:", EnumName(resultCode));
      }};
  capabilitiesRequest->BeforeListeners = {
      this, [this](SKCloudServiceCapability capabilities, RequestCapabilitiesResultCode resultCode) {
        LogIfVerbose(*developerSettings, "TriggerRequestCapabilitiesCompleteListeners: capabilities:",
                     CapabilityText(capabilities), " resultCode:", EnumName(resultCode));
      }};
  signup->BeforeListeners = {
      this, [this](PresentAppleMusicSignupResultCode resultCode) {
        LogIfVerbose(
            *developerSettings, "TriggerPresentMusicSignupCompleteListeners: resultCode:", EnumName(resultCode));
      }};
}

bool Native::IsThere() { return Phone().IsThere(); }

Native::SKCloudServiceAuthorizationStatus Native::GetAuthorizationStatus() const {
  using enum SKCloudServiceAuthorizationStatus;
  // The phone's number is cast as it is, so the enumerators must have the phone's values. A number
  // without an enumerator passes through, and callers must expect it.
  return IsThere() ? static_cast<SKCloudServiceAuthorizationStatus>(Phone().AuthorisationStatus())
                   : SKCloudServiceAuthorizationStatusDenied;
}

// This and the sign-up have no timeout, because the player decides.
void Native::RequestMusicLibraryAuthorization(const RequestMusicLibraryAuthorizationDelegate& onComplete) {
  using enum SKCloudServiceAuthorizationStatus;
  // If Begin returns false, the phone is not asked and no timer is started. The other three
  // requests follow the same rule.
  if (!authorization->Begin(onComplete)) return;
  if (IsThere()) return Phone().RequestAuthorisation({this, &Native::OnRequestMusicLibraryAuthorizationComplete});
  coroutineRunner->StartCoroutine(
      CompleteAfter(kSecondsWithoutService, authorization, SKCloudServiceAuthorizationStatusAuthorized));
}

void Native::RequestMusicKitUserToken(const std::string& developerToken, const RequestUserTokenDelegate& onComplete) {
  using enum RequestUserTokenResultCode;
  if (!userTokenRequest->Begin(onComplete)) return;
  if (!IsThere()) {
    // The substitute token is not empty, so a listener has to judge by the result code and not by
    // the token.
    coroutineRunner->StartCoroutine(CompleteAfter(kSecondsWithoutService, userTokenRequest, "TBD", ErrorUnknown));
    return;
  }
  // The timer starts before the phone is asked, so the wait is already limited if the phone never
  // answers. A timeout gives an empty token and a connection error.
  coroutineRunner->StartCoroutine(CompleteAfter(kPhonesPatience, userTokenRequest, "", ErrorConnectionFailed));
  Phone().RequestUserToken(developerToken, {this, &Native::OnRequestUserTokenComplete});
}

void Native::RequestMusicKitCapabilities(const RequestCapabilitiesDelegate& onComplete) {
  using enum RequestCapabilitiesResultCode;
  if (!capabilitiesRequest->Begin(onComplete)) return;
  if (!IsThere()) {
    coroutineRunner->StartCoroutine(
        CompleteAfter(kSecondsWithoutService, capabilitiesRequest, SKCloudServiceCapabilityNone, ErrorUnknown));
    return;
  }
  // A timeout reports no capabilities together with a network error. The result code thus tells it
  // apart from a phone that answers that there are none.
  coroutineRunner->StartCoroutine(CompleteAfter(
      kPhonesPatience, capabilitiesRequest, SKCloudServiceCapabilityNone, CloudServiceNetworkConnectionFailed));
  Phone().RequestCapabilities({this, &Native::OnRequestCapabilitiesComplete});
}

void Native::PresentAppleMusicSignup(const PresentMusicSignupCallback& onComplete) {
  if (!signup->Begin(onComplete)) return;
  if (IsThere()) return Phone().PresentSignup({this, &Native::OnPresentMusicSignupComplete});
  // Without the service, the sign-up counts as successful after a second, unlike the token and
  // capabilities requests, which end with an error.
  coroutineRunner->StartCoroutine(
      CompleteAfter(kSecondsWithoutService, signup, PresentAppleMusicSignupResultCode::Success));
}

// ---- The phone's answers. If one comes too late, it has no effect.

void Native::OnRequestMusicLibraryAuthorizationComplete(int status) {
  const auto authorizationStatus = static_cast<SKCloudServiceAuthorizationStatus>(status);
  LogIfVerbose(*developerSettings, "OnRequestMusicLibraryAuthorizationComplete: status:", status,
               " authorizationStatus:", EnumName(authorizationStatus));
  // Complete is called only while a request is running, so an answer that nobody waits for is just
  // logged.
  if (authorization->IsRunning()) authorization->Complete(authorizationStatus);
}

void Native::OnRequestUserTokenComplete(const std::string& userToken, int result, int nativeError) {
  const auto resultCode = static_cast<RequestUserTokenResultCode>(result);
  LogIfVerbose(*developerSettings, "OnRequestUserTokenComplete: userToken:", Masked(userToken),
               " resultCode:", EnumName(resultCode), " nativeError:", nativeError);
  // The first answer wins. If the timer has ended the request after 30 seconds and no new one has
  // begun, a token that arrives after 31 seconds is dropped. nativeError goes only to the log, so
  // listeners see just the result code.
  if (userTokenRequest->IsRunning()) userTokenRequest->Complete(userToken, resultCode);
}

void Native::OnRequestCapabilitiesComplete(int capabilities, int result, int nativeError) {
  const auto resultCode = static_cast<RequestCapabilitiesResultCode>(result);
  LogIfVerbose(*developerSettings, "OnRequestCapabilitiesComplete: capabilitiesInt:", capabilities, " capabilities:",
               CapabilityText(capabilities), " resultCode:", EnumName(resultCode), " nativeError:", nativeError);
  // The bits are passed on unchanged, including those that CapabilityText cannot name.
  if (capabilitiesRequest->IsRunning())
    capabilitiesRequest->Complete(static_cast<SKCloudServiceCapability>(capabilities), resultCode);
}

void Native::OnPresentMusicSignupComplete(int result, int nativeError) {
  const auto resultCode = static_cast<PresentAppleMusicSignupResultCode>(result);
  LogIfVerbose(*developerSettings, "OnPresentMusicSignupComplete: presentSignupResult:", EnumName(resultCode),
               " nativeError:", nativeError);
  // There is no timer for this request on a phone with the service, so it keeps running until this
  // answer arrives, however long the player takes.
  if (signup->IsRunning()) signup->Complete(resultCode);
}

MusicLibraryAuthenticationType MusicLibraryAuthenticationStatus::LibraryAuthenticationStatus() const {
  using enum MusicLibraryAuthenticationType;
  using enum Native::SKCloudServiceAuthorizationStatus;
  // This has to come first. Without the service GetAuthorizationStatus returns Denied, and the
  // player would seem to have refused access.
  if (!Native::IsThere()) return NOT_SUPPORTED;
  // There is no default case, so a compiler can warn when an enumerator is added and not handled
  // here. Numbers without an enumerator reach the last return.
  switch (nativeInterface->GetAuthorizationStatus()) {
    case SKCloudServiceAuthorizationStatusNotDetermined: return NOT_DETERMINED;
    case SKCloudServiceAuthorizationStatusDenied: return DENIED;
    case SKCloudServiceAuthorizationStatusRestricted: return RESTRICTED;
    case SKCloudServiceAuthorizationStatusAuthorized: return AUTHORIZED;
  }
  return NOT_SUPPORTED;  // a status that this version does not know
}

}  // namespace lumaro::musickit
