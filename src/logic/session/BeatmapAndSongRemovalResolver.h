#pragma once
#include "logic/Names.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class FrontendStateData;
class IVexorEventDispatcher;
class LeaderboardNaming;
class UserBeatmaps;
class UserGrades;
class UserLikedBeatmaps;

// Songs leave the game and return to it between two sessions. This puts the player's collection right, and then all that
// depends on it.
class BeatmapAndSongRemovalResolver final : public Object {
 public:
  void ResolveBeatmapsRemoved();

 private:
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<FrontendStateData> frontend;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserGrades> grades;
  Inject<UserLikedBeatmaps> likedBeatmaps;
};

}  // namespace lumaro::logic
