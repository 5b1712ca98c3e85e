#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class FeatureFlags;
class Requirements;
class UserBeatmaps;
class UserFriendBrags;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;

// The two hints at a song's rank: that there are friends to brag to, or that it has no friends yet. They are badges of
// the profile, so they outlast the session.
class RankBragRooster final : public Object {
 public:
  enum class Rooster { Brag, NoFriends };

  bool Exist(std::uint32_t beatmapId, Rooster rooster) const;
  bool CanAddRooster(Rooster rooster) const;
  void AddRooster(std::uint32_t beatmapId, Rooster rooster);
  void SetRoosterSeen(std::uint32_t beatmapId, Rooster rooster);
  void RemoveIfExpired(const model::BeatmapTO& beatmap, Rooster rooster);  // with the time in which the player may brag
  bool CanTriggerNoFriendRooster() const;  // only at certain numbers of songs played, so that it does not nag

 private:
  Inject<UserRoostersClient> userRoostersClient;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> userFriendBrags;
};

}  // namespace lumaro
