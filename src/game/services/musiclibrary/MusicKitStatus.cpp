/*
 * Works out whether the game can use the player's music library, and tells listeners. A refresh
 * goes from RefreshStatus to Refresh, which lets FindStatus choose the status, stores and
 * dispatches it, and then answers the waiting callers. Apart from that, newly liked songs set two
 * flags in the device settings, depending on the current status.
 */
#include "game/services/musiclibrary/MusicKitStatus.h"

#include "engine/app/PlatformServices.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/config/DeviceSettings.h"
#include "game/services/musiclibrary/MusicKitAddresses.h"
#include "game/services/musiclibrary/MusicKitLog.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/requirements/Requirements.h"
#include "model/config/features.h"

namespace lumaro::musickit {

using enum MusicKitStatusType;
using Native = MusicKitNativeInterface;

void MusicKitStatus::OnInjected() { likedBeatmapsUpdated->Add(this, &MusicKitStatus::OnLikedSongsChanged); }
void MusicKitStatus::RefreshStatus(const RefreshCallback& onComplete) {
  // A run starts only if Begin returns true. Refresh must end it with Complete, which answers the
  // callers.
  if (refresh->Begin(onComplete)) coroutineRunner->StartCoroutine(Refresh());
}

Task<> MusicKitStatus::RefreshStatusCoroutine() {
  Completion<> refreshed;
  // The callback sets its own copy of the Completion, and that wakes the coroutine waiting on the
  // original.
  RefreshStatus({this, [refreshed](MusicKitStatusChangedEvent) mutable { refreshed.Set(); }});
  co_await refreshed;
}

Task<> MusicKitStatus::Refresh() {
  // The status must be set first: Complete passes it on, and in the reverse order callers would
  // receive the old one.
  SetState(co_await FindStatus());
  refresh->Complete({status});
}

// The first obstacle decides, so the order of the checks is also the order of the reported
// reasons. The phone is asked for capabilities only after all other checks have passed.
Task<MusicKitStatusType> MusicKitStatus::FindStatus() {
  using enum MusicLibraryAuthenticationType;
  if (!MusicKitNativeInterface::IsThere()) {
    LogIfVerbose(*deviceSettings, "RefreshStatusCoroutine - OFF BECAUSE ANDROID");
    co_return DisabledDueToPlatform;
  }
  const bool hasService =
      !MusicKitAddresses::WebApi(*gameConfig).empty() || PlatformServices::Current().musicLibrary->IsStandIn();
  if (!featureFlags->MusicKitEnabled() || !hasService) co_return DisabledDueToFeatureOff;
  const Ptr<config::AppleMusicSettingsTemplate>& settings = gameConfig->AppleMusicSettings;
  // Without settings there is no requirement to meet, and the check is passed.
  if (settings && !requirements->IsRequirementsMet(settings->MusicKitActiveRequirement.get()))
    co_return DisabledDueToActiveRequirement;
  switch (authenticationStatus->LibraryAuthenticationStatus()) {
    case NOT_SUPPORTED: co_return DisabledDueToMusicLibraryNotSupported;
    case RESTRICTED: co_return DisabledDueToMusicLibraryRestricted;
    case DENIED: co_return DisabledDueToMusicLibraryDenied;
    // Only reports that the player has not decided yet. A refresh does not ask for the permission
    // itself.
    case NOT_DETERMINED: co_return MusicLibraryPermissionNotDetermined;
    case AUTHORIZED: break;
  }
  co_return co_await AskForCapabilities();
}

Task<MusicKitStatusType> MusicKitStatus::AskForCapabilities() {
  using Result = Native::RequestCapabilitiesResultCode;
  Completion<std::pair<Native::SKCloudServiceCapability, Result>> answered;
  nativeInterface->RequestMusicKitCapabilities(
      {this,
       [answered](Native::SKCloudServiceCapability found, Result result) mutable { answered.Set({found, result}); }});
  const auto [found, result] = co_await answered;
  // Stored before the result is checked, so a failed request also replaces the earlier
  // capabilities.
  capabilities = found;
  if (result != Result::Success) co_return DisabledDueToErrorRequestingCapabilities;
  // Flags can be combined, so the strongest is tested first: 257 (256 + 1) gives FullyEnabled, 3
  // (1 + 2) means playback without writing, 2 alone means eligible, and 0 reaches the last line.
  if (found & Native::SKCloudServiceCapabilityAddToCloudMusicLibrary) co_return FullyEnabled;
  if (found & Native::SKCloudServiceCapabilityMusicCatalogPlayback)
    co_return DisabledDueToHavingAppleMusicButCannotWriteToLibrary;
  if (found & Native::SKCloudServiceCapabilityMusicCatalogSubscriptionEligible) co_return EligibleForAppleMusic;
  co_return DisabledDueToNoCapabilities;
}

void MusicKitStatus::SetState(MusicKitStatusType newState) {
  status = newState;
  LogIfVerbose(*deviceSettings, "Status:", EnumName(status));
  // Dispatched after every refresh, even if the status is the same as before.
  statusChanged->Dispatch({status});
}

void MusicKitStatus::OnLikedSongsChanged(const logic::LikedBeatmapsUpdatedEvent& event) {
  // A NumAdded of -1 passes like a positive number, while 0 and other negative numbers end here.
  if (!StatusCorrectToRooster() || (event.NumAdded <= 0 && event.NumAdded != -1)) return;
  deviceSettings->AppleMusicUnseenLikedSong.SetValue(true);
  deviceSettings->AppleMusicUnsyncedLikedSong.SetValue(true);
  // Sent after both values are set, because the event reads them back from the settings.
  likedSongsStatusChanged->Dispatch(
      {deviceSettings->AppleMusicUnseenLikedSong.Value(), deviceSettings->AppleMusicUnsyncedLikedSong.Value()});
}

}  // namespace lumaro::musickit
