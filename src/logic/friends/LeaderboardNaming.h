#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserBeatmaps;
class UserLocalisedCampaigns;

// The leaderboard that a screen shows.
struct LeaderboardInfo {
  BeatmapTemplate* Beatmap = nullptr;  // null: the total score of all songs
  config::BeatmapVariantType BeatmapType = config::BeatmapVariantType::Regular;
  bool FriendsOnly = false;
  std::string LeaderboardName;
  bool DoNotAddMockData = false;

  bool AreTheSame(const LeaderboardInfo& other) const {
    return LeaderboardName == other.LeaderboardName && BeatmapType == other.BeatmapType && Beatmap == other.Beatmap &&
           FriendsOnly == other.FriendsOnly;
  }
};

// The names of leaderboards on the server. A beatmap's name contains its version, so a changed chart starts with a new
// board. The names of the global boards contain the player's country.
namespace LeaderboardNamingGenerator {
inline constexpr std::string_view BEATMAP_NAME_PREFIX = "song_", GLOBAL_NAME_PREFIX = "global_",
                                  GLOBAL_DELUXE_NAME_PREFIX = "global_del_", FRIEND_GLOBAL_NAME = "global",
                                  FRIEND_DELUXE_GLOBAL_NAME = "global_deluxe";
std::string GetBeatmapLeaderboardName(std::uint32_t beatmapId, std::uint32_t variantId, int version);
std::string GetGlobalLeaderboardName(config::BeatmapVariantType type, std::string_view baseLocation,
                                     std::string_view activeLocation);
std::string GetGlobalLeaderboardNameFriends(config::BeatmapVariantType type);
}  // namespace LeaderboardNamingGenerator

// The names for this player.
class LeaderboardNaming final : public Object {
 public:
  std::string GetBeatmapLeaderboardName(const BeatmapTemplate& beatmap) const;
  std::string GetGlobalLeaderboardName(config::BeatmapVariantType type) const;
  std::string GetGlobalFriendLeaderboardName(config::BeatmapVariantType type) const;
  std::string GetLeaderboardTabCountryCode() const;
  // Sends the total scores: that of regular songs and, if there are any, that of deluxe songs.
  void TellOfGlobalScores(const UserBeatmaps& beatmaps, IVexorEventDispatcher& events) const;
  LeaderboardInfo GetBeatmapLeaderboardInfo(BeatmapTemplate& beatmap, bool friendsOnly) const;
  LeaderboardInfo GetGlobalLeaderboardInfo(config::BeatmapVariantType type, bool friendsOnly) const;

 private:
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
};

}  // namespace lumaro::logic
