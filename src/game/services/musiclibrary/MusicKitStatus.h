#pragma once
#include "game/services/musiclibrary/MusicKitNativeInterface.h"
#include "logic/Systems.h"
#include "model/config/game.fwd.h"

namespace lumaro {
class AppContextFeatureFlags;
class DeviceSettings;
namespace logic {
struct LikedBeatmapsUpdatedEvent;
}
}  // namespace lumaro

namespace lumaro::musickit {

// The state of the connection to the player's music library. For the values before DisabledDueToMusicLibraryRestricted,
// the game hides the feature. For all others it shows the feature, because the player can solve the problem.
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

// Dispatched at the end of each refresh, even if nothing has changed.
struct MusicKitStatusChangedEvent {
  MusicKitStatusType Status{};
};

// Whether the player has liked songs that are not in the playlist yet. The settings then show a badge.
struct MusicKitLikedSongsStatusChangedEvent {
  bool UnseenLikedSong = false, UnsyncedLikedSong = false;
};

// Determines whether this player can use the music library on this device, and if not, why.
class MusicKitStatus final : public Object {
 public:
  using RefreshCallback = Callback<MusicKitStatusChangedEvent>;

  MusicKitStatusType Status() const { return status; }
  MusicKitNativeInterface::SKCloudServiceCapability Capabilities() const { return capabilities; }
  bool RefreshingStatus() const { return refresh->IsRunning(); }
  bool IsMusicKitFeatureEnabled() const { return status >= MusicKitStatusType::DisabledDueToMusicLibraryRestricted; }
  bool StatusCorrectToRooster() const { return status == MusicKitStatusType::FullyEnabled; }

  void RefreshStatus(const RefreshCallback& onComplete = {});
  Task<> RefreshStatusCoroutine();  // if a refresh is running already, waits for it
  void AddRefreshCompleteCallback(const RefreshCallback& onComplete) { refresh->Add(onComplete); }
  void RemoveRefreshCompleteCallback(const RefreshCallback& onComplete) { refresh->Remove(onComplete); }

  void OnInjected() override;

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
