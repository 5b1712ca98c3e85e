#pragma once
#include "game/graphics/QualityLevelChoice.h"
#include "game/services/social/SocialNames.h"
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "model/config/requirements.h"

namespace lumaro {

class BeatmapLeaderboardScreenController;
class SocialPlayers;

class RequireFriendsHandle final : public ClientRequirementHandle<config::RequireFriends> {
  bool IsMet(const config::RequireFriends& item) override;

  Inject<SocialPlayers> socialPlayers;
};

// There is somebody to brag to on the song that is chosen at home. Where no song is chosen, as during one, it counts as
// met.
class RequireBragAvailableHandle final : public ClientRequirementHandle<config::RequireBragAvailable> {
  bool IsMet(const config::RequireBragAvailable&) override;

  Inject<BeatmapLeaderboardScreenController> leaderboards;
};

}  // namespace lumaro
