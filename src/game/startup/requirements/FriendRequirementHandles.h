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

// Met when the player can send a brag to a friend about the song that is selected in the menus. Also met when no song
// is selected, for example during a song.
class RequireBragAvailableHandle final : public ClientRequirementHandle<config::RequireBragAvailable> {
  bool IsMet(const config::RequireBragAvailable&) override;

  Inject<BeatmapLeaderboardScreenController> leaderboards;
};

}  // namespace lumaro
