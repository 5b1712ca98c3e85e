#pragma once
#include "game/services/musiclibrary/MusicKitNativeInterface.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {
class AppContextFeatureFlags;
class DeviceSettings;
namespace logic {
struct LikedBeatmapsUpdatedEvent;
}
}  // namespace lumaro

namespace lumaro::musickit {

// Whether the player's music library is linked. The game hides the link for the values before
// DisabledDueToMusicLibraryRestricted. For all others it shows the link, because the player can change what is missing.
enum class MusicKitStatusType {
  Unknown,  // until the first refresh
  DisabledDueToPlatform,
  DisabledDueToFeatureOff,
  DisabledDueToActiveRequirement,
  DisabledDueToMusicLibraryNotSupported,
  DisabledDueToMusicLibraryRestricted,
  DisabledDueToMusicLibraryDenied,
  MusicLibraryPermissionNotDetermined,
  DisabledDueToNoCapabilities,
  DisabledDueToErrorRequestingCapabilities,
  EligibleForAppleMusic,
  DisabledDueToHavingAppleMusicButCannotWriteToLibrary,
  FullyEnabled
};

// Dispatched at the end of each refresh, also of one that changed nothing.
struct MusicKitStatusChangedEvent {
  MusicKitStatusType Status{};
};

// Whether the player has liked songs that the settings' badge counts, and that the playlist lacks.
struct MusicKitLikedSongsStatusChangedEvent {
  bool UnseenLikedSong = false, UnsyncedLikedSong = false;
};

// Whether this player can use the link to the music library on this device, or what is missing for it.
class MusicKitStatus final : public Object, public IDiDestroyedHandler {
 public:
  using RefreshCallback = Callback<MusicKitStatusChangedEvent>;

  MusicKitStatusType Status() const { return status; }
  MusicKitNativeInterface::SKCloudServiceCapability Capabilities() const { return capabilities; }
  bool RefreshingStatus() const { return refresh->IsRunning(); }
  bool IsMusicKitFeatureEnabled() const { return status >= MusicKitStatusType::DisabledDueToMusicLibraryRestricted; }
  bool StatusCorrectToRooster() const { return status == MusicKitStatusType::FullyEnabled; }

  void RefreshStatus(const RefreshCallback& onComplete = {});
  Task<> RefreshStatusCoroutine();  // ends when the status is new, also when a refresh was under way already
  void AddRefreshCompleteCallback(const RefreshCallback& onComplete) { refresh->Add(onComplete); }
  void RemoveRefreshCompleteCallback(const RefreshCallback& onComplete) { refresh->Remove(onComplete); }

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Task<> Refresh();
  Task<MusicKitStatusType> FindStatus();
  Task<MusicKitStatusType> AskForCapabilities();
  void SetState(MusicKitStatusType newState);
  void OnLikedSongsChanged(const logic::LikedBeatmapsUpdatedEvent& event);

  Inject<DeviceSettings> deviceSettings;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MusicLibraryAuthenticationStatus> authenticationStatus;
  Inject<MusicKitNativeInterface> nativeInterface;
  Inject<AppContextFeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<MusicKitStatusChangedEvent>> statusChanged;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likedBeatmapsUpdated;
  Inject<Signal<MusicKitLikedSongsStatusChangedEvent>> likedSongsStatusChanged;

  MusicKitStatusType status = MusicKitStatusType::Unknown;
  MusicKitNativeInterface::SKCloudServiceCapability capabilities =
      MusicKitNativeInterface::SKCloudServiceCapabilityNone;
  const Ref<SharedRequest<MusicKitStatusChangedEvent>> refresh = New<SharedRequest<MusicKitStatusChangedEvent>>();
};

}  // namespace lumaro::musickit
