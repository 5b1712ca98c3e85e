#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro {

class BeatmapLeaderboardScreenController;
class FriendLeaderboards;

// Opens the leaderboard of the last song from the results screen. Its button plays the song again.
class BeatmapLeaderboardScreenHelperGame final : public Object {
 public:
  bool HasBoard(BeatmapTemplate& beatmap) const;  // false if it could not be loaded
  // If `retrySongAction` is null, the leaderboard has no play button.
  void ShowBeatmapFriendLeaderboard(const Ptr<BeatmapTemplate>& beatmap, Callback<Callback<>> retrySongAction);

 private:
  Inject<BeatmapLeaderboardScreenController> beatmapLeaderboardScreenController;
  Inject<FriendLeaderboards> friendLeaderboards;
};

}  // namespace lumaro
