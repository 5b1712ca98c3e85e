#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserBeatmaps;
class UserLocalisedCampaigns;

// Which leaderboard a screen shows.
struct LeaderboardInfo {
  BeatmapTemplate* Beatmap = nullptr;  // none: the scores of all songs together
  config::BeatmapVariantType BeatmapType = config::BeatmapVariantType::Regular;
  bool FriendsOnly = false;
  std::string LeaderboardName;
  bool DoNotAddMockData = false;

  bool AreTheSame(const LeaderboardInfo& other) const {
    return LeaderboardName == other.LeaderboardName && BeatmapType == other.BeatmapType && Beatmap == other.Beatmap &&
           FriendsOnly == other.FriendsOnly;
  }
};

// Leaderboards are known to the server by name: a beatmap's by its version, so that a changed chart begins anew; the
// global ones by the player's country.
class LeaderboardNaming final : public Object {
 public:
  std::string GetBeatmapLeaderboardName(const BeatmapTemplate& beatmap) const;
  std::string GetGlobalLeaderboardName(config::BeatmapVariantType type) const;
  std::string GetGlobalFriendLeaderboardName(config::BeatmapVariantType type) const;
  std::string GetLeaderboardTabCountryCode() const;
  // The scores of all songs together, regular and, if there are any, deluxe.
  void TellOfGlobalScores(const UserBeatmaps& beatmaps, IVexorEventDispatcher& events) const;
  LeaderboardInfo GetBeatmapLeaderboardInfo(BeatmapTemplate& beatmap, bool friendsOnly) const;
  LeaderboardInfo GetGlobalLeaderboardInfo(config::BeatmapVariantType type, bool friendsOnly) const;

 private:
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
};

}  // namespace lumaro::logic
