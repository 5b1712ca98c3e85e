#include "game/startup/requirements/MusicRequirementHandles.h"

#include "game/services/musiclibrary/MusicKitStatus.h"
#include "logic/profile/SmallSubProfiles.h"

namespace lumaro {

bool RequireAppleMusicFeatureActiveHandle::IsMet(const config::RequireAppleMusicFeatureActive&) {
  return musicKitStatus->IsMusicKitFeatureEnabled();
}

bool RequireAppleMusicShouldUpsellHandle::IsMet(const config::RequireAppleMusicShouldUpsell&) {
  using enum musickit::MusicKitStatusType;
  static constexpr musickit::MusicKitStatusType kCanBeLinked[] = {
      DisabledDueToMusicLibraryDenied, MusicLibraryPermissionNotDetermined, DisabledDueToErrorRequestingCapabilities,
      EligibleForAppleMusic, FullyEnabled};
  return std::ranges::count(kCanBeLinked, musicKitStatus->Status()) > 0 && !userMusicKit->HasReceivedSyncReward() &&
         !userMusicKit->HasSetAppleMusicPlaylist();
}

}  // namespace lumaro
