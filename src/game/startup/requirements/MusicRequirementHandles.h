#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"

namespace lumaro {

namespace logic {
class UserMusicKit;
}
namespace musickit {
class MusicKitStatus;
}

// The game offers the link to the player's music library.
class RequireAppleMusicFeatureActiveHandle final
    : public ClientRequirementHandle<config::RequireAppleMusicFeatureActive> {
  bool IsMet(const config::RequireAppleMusicFeatureActive&) override;
  Inject<musickit::MusicKitStatus> musicKitStatus;
};

// The player could use the link, and never has.
class RequireAppleMusicShouldUpsellHandle final
    : public ClientRequirementHandle<config::RequireAppleMusicShouldUpsell> {
  bool IsMet(const config::RequireAppleMusicShouldUpsell&) override;
  Inject<musickit::MusicKitStatus> musicKitStatus;
  Inject<logic::UserMusicKit> userMusicKit;
};

}  // namespace lumaro
