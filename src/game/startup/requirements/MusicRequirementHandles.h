#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "model/config/requirements.fwd.h"

namespace lumaro {

namespace logic {
class UserMusicKit;
}
namespace musickit {
class MusicKitStatus;
}

// Met when the game can be connected to the player's music library.
class RequireAppleMusicFeatureActiveHandle final
    : public ClientRequirementHandle<config::RequireAppleMusicFeatureActive> {
  bool IsMet(const config::RequireAppleMusicFeatureActive&) override;
  Inject<musickit::MusicKitStatus> musicKitStatus;
};

// Met when the player could connect their music library and has never done so.
class RequireAppleMusicShouldUpsellHandle final
    : public ClientRequirementHandle<config::RequireAppleMusicShouldUpsell> {
  bool IsMet(const config::RequireAppleMusicShouldUpsell&) override;
  Inject<musickit::MusicKitStatus> musicKitStatus;
  Inject<logic::UserMusicKit> userMusicKit;
};

}  // namespace lumaro
