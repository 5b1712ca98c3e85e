#pragma once
#include "game/services/social/SocialNames.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class Requirements;
class UserBeatmaps;
class UserFriendBrags;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;

// Controls two hints next to the rank on a song: that the player can brag to friends, and that no friend has played the
// song yet. The hints are stored as badges in the profile, so they are kept after the session.
class RankBragRooster final : public Object {
 public:
  enum class Rooster { Brag, NoFriends };

  bool Exist(std::uint32_t beatmapId, Rooster rooster) const;
  bool CanAddRooster(Rooster rooster) const;
  void AddRooster(std::uint32_t beatmapId, Rooster rooster);
  void SetRoosterSeen(std::uint32_t beatmapId, Rooster rooster);
  // The hint expires when the player can no longer brag.
  void RemoveIfExpired(const model::BeatmapTO& beatmap, Rooster rooster);
  // True only after certain numbers of played songs, so that the hint is not shown too often.
  bool CanTriggerNoFriendRooster() const;

 private:
  Inject<UserRoostersClient> userRoostersClient;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> userFriendBrags;
};

}  // namespace lumaro
