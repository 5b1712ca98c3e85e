#pragma once
#include "game/services/musiclibrary/SharedRequest.h"

namespace lumaro {
class DeveloperSettings;
}

namespace lumaro::musickit {

// Connects the game with the phone's own music service (PlatformServices::musicLibrary): the permission to use the
// library, the user token for the web API, the player's subscription, and the offer to subscribe.
// On a device without the service, this answer comes after a second. Every request is answered. If several callers
// request the same thing, all of them get the same answer.
class MusicKitNativeInterface final : public Object {
 public:
  // The numbers of these enumerations are those of the phone.
  enum class SKCloudServiceAuthorizationStatus {
    SKCloudServiceAuthorizationStatusNotDetermined,
    SKCloudServiceAuthorizationStatusDenied,
    SKCloudServiceAuthorizationStatusRestricted,
    SKCloudServiceAuthorizationStatusAuthorized
  };
  enum SKCloudServiceCapability : int {  // flags
    SKCloudServiceCapabilityNone = 0,
    SKCloudServiceCapabilityMusicCatalogPlayback = 1,
    SKCloudServiceCapabilityMusicCatalogSubscriptionEligible = 2,
    SKCloudServiceCapabilityAddToCloudMusicLibrary = 256
  };
  enum class RequestCapabilitiesResultCode {
    Success,
    ErrorUnknown,
    CloudServicePermissionDenied,
    CloudServiceNetworkConnectionFailed
  };
  enum class RequestUserTokenResultCode {
    Success,
    ErrorUnknown,
    ErrorUnsupported,
    ErrorPermissions,
    ErrorConnectionFailed
  };
  enum class PresentAppleMusicSignupResultCode {
    Success,
    ErrorUnknown,
    ErrorPermissions,
    ErrorUnsupported,
    ErrorConnectionFailed,
    ErrorOverlayCancelled,
    ErrorOverlayInvalidConfiguration,
    ErrorOverlayTimeout,
    ErrorOverlayInelegibleForOffer,
    ErrorOverlayPresentedInBackgroundScene
  };

  using RequestMusicLibraryAuthorizationDelegate = Callback<SKCloudServiceAuthorizationStatus>;
  using RequestUserTokenDelegate = Callback<std::string, RequestUserTokenResultCode>;
  using RequestCapabilitiesDelegate = Callback<SKCloudServiceCapability, RequestCapabilitiesResultCode>;
  using PresentMusicSignupCallback = Callback<PresentAppleMusicSignupResultCode>;

  static bool IsThere();  // false if this device has no such service
  SKCloudServiceAuthorizationStatus GetAuthorizationStatus() const;
  void RequestMusicLibraryAuthorization(const RequestMusicLibraryAuthorizationDelegate& onComplete);
  void RequestMusicKitUserToken(const std::string& developerToken, const RequestUserTokenDelegate& onComplete);
  void RequestMusicKitCapabilities(const RequestCapabilitiesDelegate& onComplete);
  void PresentAppleMusicSignup(const PresentMusicSignupCallback& onComplete);
  void OnInjected() override;

 private:
  void OnRequestMusicLibraryAuthorizationComplete(int status);
  void OnRequestUserTokenComplete(const std::string& userToken, int result, int nativeError);
  void OnRequestCapabilitiesComplete(int capabilities, int result, int nativeError);
  void OnPresentMusicSignupComplete(int result, int nativeError);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<DeveloperSettings> developerSettings;

  const Ref<SharedRequest<SKCloudServiceAuthorizationStatus>> authorization =
      New<SharedRequest<SKCloudServiceAuthorizationStatus>>();
  const Ref<SharedRequest<std::string, RequestUserTokenResultCode>> userTokenRequest =
      New<SharedRequest<std::string, RequestUserTokenResultCode>>();
  const Ref<SharedRequest<SKCloudServiceCapability, RequestCapabilitiesResultCode>> capabilitiesRequest =
      New<SharedRequest<SKCloudServiceCapability, RequestCapabilitiesResultCode>>();
  const Ref<SharedRequest<PresentAppleMusicSignupResultCode>> signup =
      New<SharedRequest<PresentAppleMusicSignupResultCode>>();
};

enum class MusicLibraryAuthenticationType { NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED, NOT_SUPPORTED };

// The permission to use the player's music library.
class MusicLibraryAuthenticationStatus final : public Object {
 public:
  MusicLibraryAuthenticationType LibraryAuthenticationStatus() const;

 private:
  Inject<MusicKitNativeInterface> nativeInterface;
};

}  // namespace lumaro::musickit
